import type { LinkPreview } from "@/database/records/MessageContent";
import { findAddresses } from "@/kit/text/findAddresses";

export const extractLinks = (text: string | undefined): string[] =>
  findAddresses(text ?? "", { url: true, email: false }).map((link) => link.getAnchorHref());

/**
 * The preview contains only the first link's address, because the app does not load foreign pages for title or picture.
 */
export function getLinkPreview(text: string): LinkPreview | undefined {
  const [url] = extractLinks(text);
  return url ? { url } : undefined;
}

/** Keeps the title and picture of the existing preview as long as the first link is the same. */
export function getEditedLinkPreview(
  text: string,
  former: { message?: string; webContent?: LinkPreview | null },
): LinkPreview | undefined {
  const preview = getLinkPreview(text);
  const isSameLink = preview && preview.url === extractLinks(former.message)[0];
  return isSameLink && former.webContent?.url ? former.webContent : preview;
}
