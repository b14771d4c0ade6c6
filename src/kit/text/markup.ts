/** Functions that write the inline markup that `MyText` reads. */

export const boldText = (text: string | null | undefined): string => (text ? `<b>${text}</b>` : "");

export const linkMarkup = (label: string, address: string): string => `link[${label}](${address})`;
