import type { TestSequencer, TestSpecification, Vitest } from "vitest/node";

/** They take minutes, and would end alone long after all others. */
const LONGEST = "/tests/frame/openers";

/** Vitest begins with the longest files, but on a new machine it takes the largest for them. */
export class LongestFirst implements TestSequencer {
  constructor(private readonly vitest: Vitest) {}

  async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const sorted = await (await this.usual()).sort(files);
    const isLongest = ({ moduleId }: TestSpecification) => moduleId.includes(LONGEST);
    return [...sorted.filter(isLongest), ...sorted.filter((file) => !isLongest(file))];
  }

  async shard(files: TestSpecification[]): Promise<TestSpecification[]> {
    return (await this.usual()).shard(files);
  }

  /** Loaded here, because every command reads the configuration, and this would slow all of them down. */
  private async usual(): Promise<TestSequencer> {
    const { BaseSequencer } = await import("vitest/node");
    return new BaseSequencer(this.vitest);
  }
}
