/*
 * Wraps the chat's mention field in a rounded box, for new comments as well as for edited ones.
 * The parent owns the text: it passes the value in and gets each change back through `onChange`.
 * Of the authors only the members are used, to fill the list of people who can be mentioned.
 */
import { type RefObject, useMemo } from "react";
import type { Authors } from "@/boards/posts/useAuthors";
import { MentionField, type MentioningText } from "@/chat";
import { isMyUid } from "@/foundation/storage/session";
import { styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

/**
 * The border shows the focus of the field inside. `minWidth: 0` lets the box shrink in its row.
 */
const Box = styled.div(({ theme: { color } }) => ({
  display: "flex",
  flex: 1,
  minWidth: 0,
  padding: `${Spacing.xxs}px ${Spacing.md}px`,
  border: `1px solid ${color.interface[30]}`,
  borderRadius: 18,
  backgroundColor: color.interface[20],
  states: { focusWithin: { borderColor: color.primary } },
}));

interface CommentFieldProperties {
  value: MentioningText;
  authors: Authors;
  label: string;
  autoFocus?: boolean;
  /**
   * Handed on to the mention field, so that the parent can focus it.
   */
  fieldRef: RefObject<HTMLTextAreaElement | null>;
  onChange(value: MentioningText): void;
  onSubmit(): void;
}

/** The text field for a comment. Its mention list is shown above the nearest positioned ancestor. */
export function CommentField({ authors: { members }, label, onChange, ...field }: CommentFieldProperties) {
  const { t } = useTranslator();
  // Members who are not active and the user's own entry are not offered.
  const others = useMemo(() => members.filter((member) => member.is_active && !isMyUid(member.original_id)), [members]);
  return (
    <Box>
      <MentionField
        {...field}
        members={others}
        placeholder={t("hint_post_comment")}
        aria-label={label}
        style={{ maxHeight: 126, fontSize: FontSize.sm }}
        onWrite={onChange}
      />
    </Box>
  );
}
