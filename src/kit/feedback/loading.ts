/** The loading overlay. Calls are not counted: one `hideLoading` ends any number of `showLoading`. */
import { create } from "zustand";

export const useIsLoading = create<boolean>(() => false);

export const showLoading = (): void => useIsLoading.setState(true);

export const hideLoading = (): void => useIsLoading.setState(false);
