/** Rows in a page. After a full page, there may be more. */
export const PAGE_SIZE = 20;

/** Decides which page a list requests next, and when. It is not drawn, so it is not React state. */
export class Paging {
  hasMore = true;
  isLoading = false;
  /** The last page that was loaded. The owner loads the first one by itself. */
  private lastPage = 1;
  private awaitedPage: number | undefined;

  /** Returns the page to fetch now, if any. There is no other until the owner reports the end of the request. */
  takeNextPage(): number | undefined {
    if (this.isLoading || !this.hasMore) return undefined;
    this.lastPage = this.awaitedPage ?? this.lastPage;
    this.awaitedPage = this.lastPage + 1;
    this.isLoading = true;
    return this.awaitedPage;
  }

  /** Starts at page 1 again. If that fails, the former pages are still shown, and paging continues after them. */
  refresh(): void {
    this.hasMore = true;
    this.awaitedPage = 1;
  }

  /** For a changed filter: the former pages no longer count. */
  restart(): void {
    this.refresh();
    this.lastPage = 0;
  }

  receivePage(isFirst: boolean): void {
    this.lastPage = isFirst ? 1 : (this.awaitedPage ?? this.lastPage + 1);
    this.awaitedPage = undefined;
  }

  /** Returns whether the failed page is one that `takeNextPage` will return again. */
  endRequest(hasFailed: boolean): boolean {
    const isMissing = hasFailed && this.awaitedPage === this.lastPage + 1;
    if (!hasFailed) this.lastPage = this.awaitedPage ?? this.lastPage;
    this.awaitedPage = undefined;
    this.isLoading = false;
    return isMissing;
  }
}
