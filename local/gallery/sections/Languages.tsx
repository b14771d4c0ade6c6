/*
 * Fills three blocks, a sign-in form, a menu and a chat, with texts looked up by key in the
 * current language. All texts inside the blocks come from the translator, while the block titles
 * stay in English. The controls are there to be looked at: no handlers are passed, and inputs get
 * no value. Lengths differ between languages, so the same controls show where a long label wraps,
 * is cut or pushes its neighbours.
 */
import { Specimen } from "@local/gallery/Specimen";
import { format } from "@/foundation/format";
import { MyButton } from "@/kit/buttons/MyButton";
import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { MyTwoButtonBar, TwoButtonLayout } from "@/kit/buttons/MyTwoButtonBar";
import { MyPhoneInput } from "@/kit/country/MyPhoneInput";
import { PhoneInputType } from "@/kit/country/PhoneInputType";
import { MyHeader } from "@/kit/headers/MyHeader";
import { MySearchInput } from "@/kit/inputs/MySearchInput";
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { MyText } from "@/kit/text/MyText";
import { TextBold, TextSm, TextXsGrey } from "@/kit/text/variants";
import { type TextKey, useTranslator } from "@/locales/translator";

/**
 * Holds keys instead of texts because `t` comes from a hook and exists only while a component
 * renders. The `TextKey` type lets the compiler check each key, and the key also serves as the
 * React key of its row.
 */
const MENU: TextKey[] = [
  "menu_bottom_tab_friend",
  "menu_bottom_tab_cagendar",
  "menu_bottom_tab_notification",
  "title_setting_login_and_secure",
  "title_choose_language",
  "title_setting_logout",
];
/**
 * Drops the inputs' side margins so that they line up with the buttons and texts in the same
 * block.
 */
const FLUSH = { marginInline: 0 };

/** Real texts in real controls, to see that each language fits and that its script is drawn. */
export function Languages() {
  // Each render looks the texts up again, so nothing translated is stored outside the component.
  // The unread line is the one text with a value put in: the translated pattern goes through
  // `format` with 12. Menu rows are held to one line, which makes a translation that is too long
  // easy to spot.
  const { t } = useTranslator();
  return (
    <>
      <Specimen title="Sign-in">
        <TextBold>{t("title_login")}</TextBold>
        <MyPhoneInput
          label={t("title_login_phone_number")}
          placeholder={t("hint_login_phone_number")}
          type={PhoneInputType.BORDER}
          style={FLUSH}
        />
        <MyTextInput
          label={t("title_login_password")}
          placeholder={t("hint_login_password")}
          passwordVisibility
          style={FLUSH}
        />
        <MyButton title={t("btn_login")} errorMessage={t("msg_token_expired_please_login_again")} />
        <MyTextButton title={t("btn_login_forgot_password")} />
      </Specimen>
      <Specimen title="Menu" style={{ gap: 16 }}>
        {MENU.map((key) => (
          <TextSm key={key} numberOfLines={1}>
            {t(key)}
          </TextSm>
        ))}
      </Specimen>
      <Specimen title="Chat">
        <MyHeader title={t("title_app_search")} hideLeftComponent={false} rightText={t("btn_app_done")} />
        <MySearchInput placeholder={t("hint_chat_search_search_message")} style={FLUSH} />
        <TextXsGrey>{format(t("title_message_unread_message"), 12)}</TextXsGrey>
        <MyText>{t("msg_app_feature_developing")}</MyText>
        <MyTextButton title={t("btn_message_list_back_to_previous_reading_message")} />
        <MyTextInput placeholder={t("hint_chat_input")} style={FLUSH} />
        <MyTwoButtonBar
          type={TwoButtonLayout.LEFT}
          btnLeft={t("btn_app_cancel")}
          btnRight={t("title_chat_input_delete_all")}
          style={{ paddingInline: 0 }}
        />
      </Specimen>
    </>
  );
}
