/*
 * Builds the option menus for an album and for a single picture. A caller first gets a list of
 * actions that fits the user's rights, then passes it to the opener, which turns each action into
 * a row and reports the chosen option through a callback. Nothing is edited, downloaded or deleted
 * here; that is up to the callback. Labels stay translation keys until a menu opens, so they are
 * translated at that moment.
 */
import { openActionSheet } from "@/kit/dialogs/openActionSheet";
import { DownloadIcon } from "@/kit/icons/DownloadIcon";
import { PencilIcon } from "@/kit/icons/PencilIcon";
import { TrashIcon } from "@/kit/icons/TrashIcon";
import { lightTheme } from "@/kit/theme/themes";
import { type TextKey, translator } from "@/locales/translator";

export enum AlbumOption {
  DOWNLOAD = "DOWNLOAD",
  DELETE = "DELETE",
  EDIT = "EDIT",
}

interface AlbumAction {
  option: AlbumOption;
  labelKey: TextKey;
}

/**
 * Each option needs an entry, because the menu looks up its icon here without a fallback.
 */
const ICONS = { [AlbumOption.DOWNLOAD]: DownloadIcon, [AlbumOption.DELETE]: TrashIcon, [AlbumOption.EDIT]: PencilIcon };

const DOWNLOAD_ALBUM: AlbumAction = {
  option: AlbumOption.DOWNLOAD,
  labelKey: "title_chat_option_group_album_download",
};

export const getAlbumActions = (isOwner: boolean): AlbumAction[] =>
  isOwner
    ? [
        { option: AlbumOption.EDIT, labelKey: "title_chat_option_group_album_edit_name" },
        DOWNLOAD_ALBUM,
        { option: AlbumOption.DELETE, labelKey: "title_chat_option_group_album_delete" },
      ]
    : [DOWNLOAD_ALBUM];

/**
 * Editing and downloading are offered in any case: `canDelete` false gives two actions, true gives
 * three.
 */
export const getAlbumImageActions = (canDelete: boolean): AlbumAction[] => [
  { option: AlbumOption.EDIT, labelKey: "title_album_image_action_edit" },
  { option: AlbumOption.DOWNLOAD, labelKey: "title_album_image_action_download" },
  ...(canDelete ? [{ option: AlbumOption.DELETE, labelKey: "title_album_image_action_delete" } as const] : []),
];

export function openAlbumMenu(actions: readonly AlbumAction[], onChoose: (option: AlbumOption) => void): void {
  const { t } = translator;
  openActionSheet({
    title: t("title_chat_option_group_album_options"),
    datas: actions.map(({ option, labelKey }) => {
      const Icon = ICONS[option];
      // Only deletion is coloured, in both icon and name. The colour comes from the light theme,
      // whichever theme is active.
      const color = option === AlbumOption.DELETE ? lightTheme.color.accents.primary : undefined;
      return {
        id: option,
        name: t(labelKey),
        icon: <Icon size={20} color={color} />,
        nameStyle: color ? { color } : undefined,
      };
    }),
    // Without an entry, `onChoose` is not called.
    onPress: (entry) => entry && onChoose(entry.id),
  });
}
