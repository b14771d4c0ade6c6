import { askToDelete } from "@/albums/albumDialogs";
import { Cover, Veil } from "@/albums/Cover";
import type { AlbumUpload } from "@/database/records/AlbumUpload";
import { attempt } from "@/foundation/attempt";
import { format } from "@/foundation/format";
import { MyProgressBar } from "@/kit/badges/MyProgressBar";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { showErrorToast } from "@/kit/feedback/toasts";
import { PauseIcon } from "@/kit/icons/PauseIcon";
import { PlayIcon } from "@/kit/icons/PlayIcon";
import { TrashIcon } from "@/kit/icons/TrashIcon";
import { PlainView, RowView } from "@/kit/layout/views";
import { TextMediumSm, TextXs } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { translator, useTranslator } from "@/locales/translator";
import {
  dropUpload,
  isUploading,
  pauseUpload,
  submitUploadAlbums,
  useAlbum,
  useAlbumUpload,
  useAlbumUploadProgress,
} from "@/messaging";
import { showActionFailure } from "@/services/requests/actionFailure";

const Item = styled.div(({ theme }) => ({
  display: "flex",
  alignItems: "center",
  gap: Spacing.sm,
  padding: Spacing.sm,
  backgroundColor: theme.color.background.primary,
}));

const Line = styled(RowView, { alignItems: "center", justifyContent: "space-between", gap: Spacing.xs });

/** So long after the press, the job's own state has to tell that it has stopped again. */
const ATTENTION_MILLISECONDS = 10_000;

async function resume(job: AlbumUpload): Promise<void> {
  const pressedAt = Date.now();
  const onFailure = (error: unknown) => {
    if (Date.now() - pressedAt < ATTENTION_MILLISECONDS) showActionFailure("resumeUpload", error);
  };
  const isStored = await submitUploadAlbums(job, undefined, { onFailure });
  if (!isStored) showErrorToast(translator.t("error_album_upload_not_stored"));
}

interface PendingAlbumUploadItemProperties {
  groupId: string;
  albumId: string;
  id: string;
  imageSize?: number;
}

export function PendingAlbumUploadItem({ groupId, albumId, id, imageSize = 78 }: PendingAlbumUploadItemProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const job = useAlbumUpload(groupId, albumId, id);
  const done = useAlbumUploadProgress(job);
  const albumName = useAlbum(groupId, albumId)?.name;
  if (!job) return null;

  const isRunning = isUploading(job);
  const Icon = isRunning ? PauseIcon : PlayIcon;
  const title = format(t("title_album_uploading"), albumName ?? job.name);
  const discard = () => void attempt("dropUpload", () => dropUpload(id));
  return (
    <Item role="group" aria-label={title}>
      <Cover picture={job.files[0]} size={imageSize}>
        <Veil>
          <MyIconButton
            icon={<Icon size={38} />}
            label={t(isRunning ? "label_album_pause_upload" : "label_album_resume_upload")}
            style={{ position: "absolute", inset: 0, padding: 0, outlineOffset: -2 }}
            onPress={() => void (isRunning ? pauseUpload(job) : resume(job))}
          />
        </Veil>
      </Cover>
      <PlainView style={{ flex: 1, gap: Spacing.xxs }}>
        <Line style={{ height: 24 }}>
          <TextMediumSm autolink={false} numberOfLines={1}>
            {title}
          </TextMediumSm>
          {!isRunning && (
            <MyIconButton
              icon={<TrashIcon size={20} />}
              label={t("label_app_delete")}
              style={{ padding: Spacing.xxxs }}
              onPress={() => askToDelete("title_upload_pending_album_confirm", discard)}
            />
          )}
        </Line>
        <MyProgressBar height={8} progress={done / job.files.length} isDisabled={!isRunning} />
        <Line>
          <TextXs style={{ color: isRunning ? color.secondary : color.accents.primary }}>
            {t(isRunning ? "title_album_uploading_status" : "title_album_pause_status")}
          </TextXs>
          <TextXs>{`${done}/${job.files.length}`}</TextXs>
        </Line>
      </PlainView>
    </Item>
  );
}
