/** Whether an address occurs anywhere in the text. It says nothing of safety: parse whatever is loaded or opened. */
export const isUrl = (text: string | null | undefined): boolean => /(?:ftp|https?):\/\/\S/.test(text ?? "");
