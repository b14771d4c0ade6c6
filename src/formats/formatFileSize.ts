const UNITS = ["Bytes", "KB", "MB", "GB", "TB", "PB", "EB", "ZB", "YB"];

/** Uses units of 1000. A missing size is shown as "0 Bytes". */
export function formatFileSize(bytes: number | null | undefined, decimals = 2): string {
  if (!bytes || bytes < 1) return "0 Bytes";
  const step = UNITS.findLastIndex((_, index) => bytes >= 1000 ** index);
  return `${Number((bytes / 1000 ** step).toFixed(Math.max(0, decimals)))} ${UNITS[step]}`;
}
