import type { LinkPreview } from "@/database/records/MessageContent";
import { findAddresses } from "@/kit/text/findAddresses";

export const extractLinks = (text: string | undefined): string[] =>
  findAddresses(text ?? "", { url: true, email: false }).map((link) => link.getAnchorHref());

/** The bare address of the first link: the app asks no foreign page for its title or picture. */
export function getLinkPreview(text: string): LinkPreview | undefined {
  const [url] = extractLinks(text);
  return url ? { url } : undefined;
}

/** While the first link is the same, the preview keeps the title and picture that it came with. */
export function getEditedLinkPreview(
  text: string,
  former: { message?: string; webContent?: LinkPreview | null },
): LinkPreview | undefined {
  const preview = getLinkPreview(text);
  const isSameLink = preview && preview.url === extractLinks(former.message)[0];
  return isSameLink && former.webContent?.url ? former.webContent : preview;
}
