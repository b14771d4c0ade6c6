/*
 * Asks where one file is to be saved, and whether its folder or the file itself is opened
 * afterwards. A press on a folder row is turned into a path by `chooseFolder`, which may open a
 * system dialog, and the path then goes to `startDownload`. The modal closes as soon as the
 * request is handed over, not when the file has arrived. The opening choice is written to storage
 * when it is made, so it outlives a modal that is closed without a download.
 */
import { Fragment, useEffect, useState } from "react";
import { logFailure } from "@/foundation/logFailure";
import { getDefaultPath, getOpenOption, type OpenOption, setOpenOption } from "@/foundation/storage/downloads";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { ChevronRightIcon } from "@/kit/icons/ChevronRightIcon";
import { CheckboxShape, MyCheckbox } from "@/kit/inputs/MyCheckbox";
import { MySeparator } from "@/kit/layout/MySeparator";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { FillView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyText } from "@/kit/text/MyText";
import { TextXsGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT, ROW_HEIGHT, Spacing } from "@/kit/theme/tokens";
import { type TextKey, useTranslator } from "@/locales/translator";
import { startDownload } from "./downloadFile";
import { chooseFolder, type FolderOption, findDefaultFolder, listFolderOptions } from "./folderOptions";

interface DownloadProperties {
  url: string;
  fileName: string;
  /** Whether the finished download is announced and opened. */
  isShowNoti?: boolean;
}

/**
 * Ties these properties to the modal's name in the shared `ModalProperties` interface.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.DOWNLOAD_FILE_OPTION_MODAL]: DownloadProperties;
  }
}

const OPEN_OPTIONS: [OpenOption, TextKey][] = [
  ["FOLDER", "title_download_file_open_option_folder"],
  ["FILE", "title_download_file_open_option_file"],
];

const Choices = styled.div({
  display: "flex",
  flexWrap: "wrap",
  gap: `${Spacing.sm}px ${Spacing.xsl}px`,
  padding: Spacing.md,
});

const FolderRow = styled(DebouncedPressable, {
  gap: Spacing.xs,
  minHeight: ROW_HEIGHT,
  padding: `${Spacing.xsm}px ${Spacing.md}px`,
  overflowWrap: "anywhere",
  states: { hover: { backgroundColor: HOVER_TINT } },
});

const close = () => modalManager.close(ModalName.DOWNLOAD_FILE_OPTION_MODAL);

export function DownloadFileOptionModal({ url, fileName, isShowNoti = true }: DownloadProperties) {
  const { t } = useTranslator();
  // The arrow keys walk over the elements marked `data-folder`, which are the folder rows and not
  // the two radio options.
  const walk = useArrowKeys({ items: "[data-folder]" });
  const [opens, setOpens] = useState(getOpenOption);
  // Starts with the stored path, which may be empty. The effect below fills it in.
  const [defaultPath, setShownPath] = useState(getDefaultPath);

  // The folder may have to be created first, so its path can arrive after the first drawing. A
  // failure is only logged here, since a press on the default row tries again and then tells the
  // user.
  useEffect(() => {
    findDefaultFolder().then(setShownPath, (error) => logFailure("findDefaultFolder", error));
  }, []);

  // The state redraws the options, and the storage supplies the first value the next time the
  // modal opens.
  function choose(option: OpenOption) {
    setOpens(option);
    setOpenOption(option);
  }

  // Without a folder the modal stays open, so the user can pick another row after a cancelled
  // dialog or an error.
  async function download(option: FolderOption) {
    const folder = await chooseFolder(option);
    if (!folder) return;
    startDownload({ url, name: fileName, folder, isShowNoti, isOpenFile: opens === "FILE" });
    close();
  }

  // The entries are listed anew at each drawing. Their names come from the global `translator`,
  // and `useTranslator` above makes them follow a change of language.
  return (
    <MyModalFrame style={{ width: 520 }} onClose={close} onKeyDown={walk}>
      <MyModalHeader title={t("title_download_file_select_folder")} onRightPress={close} />
      <Choices role="radiogroup">
        {OPEN_OPTIONS.map(([option, label]) => (
          <MyCheckbox
            key={option}
            type={CheckboxShape.CIRCLE}
            isChecked={opens === option}
            rightText={t(label)}
            onClick={() => choose(option)}
          />
        ))}
      </Choices>
      {listFolderOptions(defaultPath).map(({ id, name, description }) => (
        <Fragment key={id}>
          <MySeparator isDark />
          <FolderRow data-folder onPress={() => download(id)}>
            <FillView style={{ gap: Spacing.xxxs }}>
              <MyText>{name}</MyText>
              {description && (
                <TextXsGrey ranges={[]} autolink={false}>
                  {description}
                </TextXsGrey>
              )}
            </FillView>
            <ChevronRightIcon size={18} style={{ opacity: 0.4 }} />
          </FolderRow>
        </Fragment>
      ))}
    </MyModalFrame>
  );
}
