/*
 * Keeps the optional part of a registration out of the way until it is asked for. Opening is
 * final: nothing here closes the form again, and the parent reads it through the ref.
 */
import { type Ref, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { ChevronDownIcon } from "@/kit/icons/ChevronDownIcon";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { UserInfoForm, type UserInfoFormHandle } from "@/people";

/** A button that is replaced by the form when pressed. Until then, `ref` is empty. */
export function MoreInfoSection({ ref }: { ref: Ref<UserInfoFormHandle> }) {
  const { t } = useTranslator();
  const section = useRef<HTMLDivElement>(null);
  const [isOpen, setOpen] = useState(false);

  function open() {
    // React would otherwise render later, and the query below would still find the old button.
    flushSync(() => setOpen(true));
    // The pressed button is gone by now and the keyboard focus with it, so the focus moves to the
    // form's first button.
    section.current?.querySelector("button")?.focus();
  }

  return (
    <div ref={section} style={{ marginTop: Spacing.smd }}>
      {isOpen ? (
        <UserInfoForm ref={ref} isFromEditInfo={false} />
      ) : (
        <MyTextButton
          title={t("btn_register_more_info")}
          iconRight={<ChevronDownIcon size={18} />}
          style={{ marginInline: "auto" }}
          onPress={open}
        />
      )}
    </div>
  );
}
