/*
 * Maps the sign-in routes and the password dialog to components whose modules are imported on
 * demand.
 */
import { ModalName } from "@/kit/modals/ModalName";
import { RouteName } from "@/kit/navigation/RouteName";
import { onDemand } from "@/kit/onDemand";
import type { Feature } from "@/services/Feature";

/**
 * Kept in a constant so that the preload function exported below and the LOGIN route belong to the
 * same component.
 */
const LoginScreen = onDemand(() => import("./login/LoginScreen"), "LoginScreen");

export const preloadLoginScreen = LoginScreen.preload;

export const signIn: Feature = {
  screens: {
    [RouteName.LOGIN]: LoginScreen,
    [RouteName.REGISTER]: onDemand(() => import("./registration/RegisterScreen"), "RegisterScreen"),
    [RouteName.FORGOT_PWD]: onDemand(() => import("./recovery/ForgotPasswordScreen"), "ForgotPasswordScreen"),
    [RouteName.RESET_PWD]: onDemand(() => import("./recovery/ResetPasswordScreen"), "ResetPasswordScreen"),
  },
  modals: {
    [ModalName.CONFIRM_PASSWORD_MODAL]: onDemand(
      () => import("./confirmation/ConfirmPasswordModal"),
      "ConfirmPasswordModal",
    ),
  },
};
