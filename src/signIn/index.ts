export { preloadLoginScreen, signIn } from "./feature";
export { SignInPage } from "./page/SignInPage";
