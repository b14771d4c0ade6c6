/** Loads the English texts, which the page entry does in the app. */
import { translator } from "@/locales/translator";

await translator.changeLanguage("en");
