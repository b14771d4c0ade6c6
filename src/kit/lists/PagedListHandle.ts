/** How the owner of a `MyPagedList` hands pages back and says how its requests went. */
export interface PagedListHandle<Row> {
  /** `replace` is for page 1, also after a change of the filter. Later pages are appended. */
  setDataList(rows: readonly Row[], replace?: boolean): void;
  getDataList(): readonly Row[];
  /** The filter has changed: paging starts at page 1 again. */
  resetState(): void;
  /** Call it whenever a request ends. A page that failed is requested again. It also hides the loading overlay. */
  resetStateLoading(hasFailed?: boolean): void;
  setStateContent(): void;
  setLoadingState(): void;
  setErrorState(message: string): void;
  /** The spinner under the last row. */
  setIsLoadingMore(isLoadingMore: boolean): void;
  setCanLoadMore(canLoadMore: boolean): void;
  /** While true, reaching the end requests no page. */
  setIsLoading(isLoading: boolean): void;
  setRefreshEnable(isEnabled: boolean): void;
  scrollToTop(): void;
  scrollToOffset(offset: number, animated?: boolean): void;
}
