/** A language into which the service can translate messages. */
export interface TranslationLanguage {
  language: string;
  name: string;
  /** The country whose flag represents the language. */
  code: string;
}
