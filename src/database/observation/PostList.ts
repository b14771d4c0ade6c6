import { Dexie } from "dexie";
import { database } from "@/database/database";
import { type BoardPost, EventModel } from "@/database/records/BoardPost";
import { HeldRows, type Revision } from "./HeldRows";

/** A few more than the list draws before it is scrolled. */
const FIRST_POSTS = 24;

export interface PostQuery {
  groupId: string;
  categoryId?: string;
  /** A part of the title, normalised for search. */
  search?: string;
}

/** The newest posts of a board. It loads only as many as were requested, however many are stored. */
export class PostList extends HeldRows<BoardPost> {
  private count = FIRST_POSTS;
  /** The time of the oldest loaded post, if there may be older ones. */
  private edge: number | undefined;

  constructor(private readonly query: PostQuery) {
    super(EventModel);
  }

  /** Doubles the length, so that reading from the top each time costs at most twice the final length in total. */
  readonly loadMore = (): void => {
    if (this.edge === undefined || (this.get()?.length ?? 0) < this.count) return;
    this.count *= 2;
    void this.reload();
  };

  protected async load(): Promise<Revision<BoardPost>> {
    const { count, query } = this;
    const posts = await database
      .table(EventModel)
      .where("[group_id+created_at]")
      .between([query.groupId, Dexie.minKey], [query.groupId, Dexie.maxKey])
      .reverse()
      .filter((post) => this.matches(post))
      .limit(count)
      .toArray();
    return () => {
      this.edge = posts[count - 1]?.created_at;
      return posts;
    };
  }

  protected belongs(post: BoardPost): boolean {
    return this.matches(post) && post.created_at >= (this.edge ?? Number.NEGATIVE_INFINITY);
  }

  /** The same order as the index by `created_at`, read backwards: newest first, then by descending id. */
  protected compare(one: BoardPost, other: BoardPost): number {
    return other.created_at - one.created_at || (one.id < other.id ? 1 : -1);
  }

  protected override limit(posts: readonly BoardPost[]): readonly BoardPost[] {
    if (posts.length <= this.count) {
      // After a deletion, older posts have to be loaded to fill the list.
      if (posts.length < this.count && this.edge !== undefined) void this.reload();
      return posts;
    }
    this.edge = posts[this.count - 1]?.created_at;
    return posts.slice(0, this.count);
  }

  private matches(post: BoardPost): boolean {
    const { groupId, categoryId, search } = this.query;
    return (
      post.group_id === groupId &&
      (!categoryId || post.category_id === categoryId) &&
      (!search || (post.search_origin_event ?? "").includes(search))
    );
  }
}
