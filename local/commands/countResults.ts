export interface TestReport {
  testResults: { status: string; assertionResults: { status: string }[] }[];
}

/**
 * Vitest's own totals count a file that does not load as no failure, and an error outside a test as a success.
 * Here both count as one failure.
 */
export function countResults(report: TestReport, hasExitedWell: boolean): { passed: number; failed: number } {
  let passed = 0;
  let failed = 0;
  for (const file of report.testResults) {
    const count = (status: string) => file.assertionResults.filter((test) => test.status === status).length;
    passed += count("passed");
    failed += Math.max(count("failed"), file.status === "failed" ? 1 : 0);
  }
  return { passed, failed: Math.max(failed, hasExitedWell ? 0 : 1) };
}
