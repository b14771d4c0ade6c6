import { fetchEventDetail } from "@/boards/posts/fetchPosts";
import { sendPostChange } from "@/boards/posts/postOperations";
import { getEvent } from "@/database/repositories/boards";
import { withUserChanges } from "@/services/input/withUserChanges";
import { underOverlay } from "@/services/requests/underOverlay";
import { type PostForm, readForm, toRequest } from "./postForm";

/**
 * Saves only what the user has changed since the editor opened. Changes of posts are not pushed, so the post is fetched
 * first. If it turns out to be deleted, the user is told, and there is nothing to save.
 */
export const saveEditedPost = (id: string, opened: PostForm, form: PostForm, onFailure: (message: string) => void) =>
  underOverlay(
    "saveEditedPost",
    async () => {
      if (await fetchEventDetail(id)) return;
      const post = await getEvent(id);
      const changed = withUserChanges(opened, form, post ? readForm(post) : opened);
      await sendPostChange({ ...toRequest(changed), id });
    },
    onFailure,
  );
