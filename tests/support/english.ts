/** Loads the texts for tests that run without the page entry, which does it in the app. */
import { translator } from "@/locales/translator";

await translator.changeLanguage("en");
