/** For tests that press the same button again without waiting: every press counts. */
export const usePressGuard =
  <Values extends unknown[]>(onPress: ((...values: Values) => void) | undefined) =>
  (...values: Values): void =>
    onPress?.(...values);
