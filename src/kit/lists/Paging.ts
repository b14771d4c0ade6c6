/** A full page means that there may be more. */
export const PAGE_SIZE = 20;

/** Which page a list asks for next, and whether it may. It is not drawn, so it stands outside React's state. */
export class Paging {
  hasMore = true;
  isLoading = false;
  /** The last page that came back. The first is the owner's own first load. */
  private lastPage = 1;
  private awaitedPage: number | undefined;

  /** The page to fetch now, if any. No other is given out until the owner says how the request ended. */
  takeNextPage(): number | undefined {
    if (this.isLoading || !this.hasMore) return undefined;
    this.lastPage = this.awaitedPage ?? this.lastPage;
    this.awaitedPage = this.lastPage + 1;
    this.isLoading = true;
    return this.awaitedPage;
  }

  /** Should the first page fail, the former pages are still shown, and paging goes on behind them. */
  refresh(): void {
    this.hasMore = true;
    this.awaitedPage = 1;
  }

  /** For a changed filter, to which none of the former pages belongs. */
  restart(): void {
    this.refresh();
    this.lastPage = 0;
  }

  receivePage(isFirst: boolean): void {
    this.lastPage = isFirst ? 1 : (this.awaitedPage ?? this.lastPage + 1);
    this.awaitedPage = undefined;
  }

  /** Returns whether what failed is the page that `takeNextPage` will give out again. */
  endRequest(hasFailed: boolean): boolean {
    const isMissing = hasFailed && this.awaitedPage === this.lastPage + 1;
    if (!hasFailed) this.lastPage = this.awaitedPage ?? this.lastPage;
    this.awaitedPage = undefined;
    this.isLoading = false;
    return isMissing;
  }
}
