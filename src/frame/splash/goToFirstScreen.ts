/*
 * Opens the main screen with a token, otherwise the login.
 */
import { hasToken } from "@/foundation/storage/session";
import { goToLogin, goToMain } from "@/kit/navigation/navigation";

export const goToFirstScreen = (): void => (hasToken() ? goToMain() : goToLogin());
