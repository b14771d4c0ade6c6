/*
 * Lays out picture, avatar, badge, progress and carousel components side by side, with props
 * chosen to show ordinary, missing and failing input. The samples are built once when the module
 * loads and shared by the specimens, so two tiles differ by their props and not by their picture.
 * The component keeps no state. The one action is the viewer button, which registers a modal and
 * then opens it with the same banners that the carousels show.
 */
import { Opener } from "@local/gallery/Opener";
import { Specimen } from "@local/gallery/Specimen";
import { samplePicture } from "@local/gallery/samplePicture";
import { CountBadge } from "@/kit/badges/CountBadge";
import { MyProgressBar } from "@/kit/badges/MyProgressBar";
import { BannerCarouselType, MyBannerCarousel } from "@/kit/carousel/MyBannerCarousel";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { ImageErrorView } from "@/kit/pictures/ImageErrorView";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { MyImage } from "@/kit/pictures/MyImage";
import { media } from "@/media";

const PICTURE = samplePicture(260);
/**
 * A PNG data address with nothing after the comma. There are no image bytes to decode, so loading
 * fails without any network request.
 */
const BROKEN = "data:image/png;base64,";
/**
 * Three different hues give three distinct pictures, so a change of slide can be seen.
 */
const BANNERS = [200, 30, 140].map((hue) => ({ url: samplePicture(hue) }));
const IN_A_ROW = { flexDirection: "row", alignItems: "center" } as const;
const TILE = { width: 90, height: 90 };

/**
 * Registration comes before opening, so that the name is bound to its component when the modal
 * manager is asked for it. The lookup is optional: without a modals table, undefined is
 * registered.
 */
function openEditingViewer() {
  modalManager.register(ModalName.PREVIEW_MEDIA_MODAL, media.modals?.[ModalName.PREVIEW_MEDIA_MODAL]);
  modalManager.open(ModalName.PREVIEW_MEDIA_MODAL, { images: BANNERS, isCanEdit: true });
}

/**
 * With isShowCode the avatar's source is the short text A7, not a picture address. The video item
 * adds "#film.mp4" to the sample picture: the address then ends like a film's, while the part
 * before the fragment still points to a picture.
 */
export function Pictures() {
  return (
    <>
      <Specimen title="Avatars: picture, circle, none, broken, code, large" style={IN_A_ROW}>
        <MyAvatar source={PICTURE} />
        <MyAvatar source={PICTURE} cornerRadius={20} isShowBorder={false} />
        <MyAvatar />
        <MyAvatar source={BROKEN} />
        <MyAvatar source="A7" isShowCode />
        <MyAvatar source={PICTURE} size={60} />
      </Specimen>
      <Specimen title="Pictures: cover, contain, broken" style={IN_A_ROW}>
        <MyImage source={PICTURE} style={TILE} />
        <MyImage source={PICTURE} style={TILE} resizeMode="contain" />
        <MyImage source={BROKEN} style={TILE} childrenError={<ImageErrorView />} />
      </Specimen>
      <Specimen title="Viewer">
        <Opener title="Editing form" onPress={openEditingViewer} />
      </Specimen>
      <Specimen title="Badges and progress">
        <div style={{ display: "flex", alignItems: "center", gap: 8 }}>
          <CountBadge badge="3" />
          <CountBadge badge="42" />
          <CountBadge badge="+99" />
          <CountBadge badge="7" backgroundColor="#858585" />
          <CountBadge label="New version" style={{ height: 10, minWidth: 10 }} />
        </div>
        <MyProgressBar />
        <MyProgressBar progress={0.5} />
        <MyProgressBar progress={0.75} isDisabled />
      </Specimen>
      <Specimen title="Carousel, playing">
        <MyBannerCarousel items={BANNERS} height={160} needShowPausePlus />
      </Specimen>
      <Specimen title="Carousel, still">
        <MyBannerCarousel items={BANNERS} height={160} autoPlay={false} resizeMode="contain" />
      </Specimen>
      <Specimen title="Carousel with neighbours">
        <MyBannerCarousel
          items={BANNERS}
          width={200}
          height={160}
          autoPlay={false}
          carouselType={BannerCarouselType.SMALL_PARALLAX}
        />
      </Specimen>
      <Specimen title="Carousel of one video">
        <MyBannerCarousel items={[{ url: `${PICTURE}#film.mp4` }]} height={160} />
      </Specimen>
      <Specimen title="Carousel without items">
        <MyBannerCarousel height={160} />
      </Specimen>
    </>
  );
}
