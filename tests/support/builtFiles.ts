/** Where `globalSetup` has put what it built. Apart from the builds, since loading Vite takes each test file a second. */

export function getBuiltApp(): string {
  const { QUILLET_BUILT_APP, QUILLET_BUILD_FAILURE = "buildApp has not run" } = process.env;
  if (!QUILLET_BUILT_APP) throw new Error(`The app is not built: ${QUILLET_BUILD_FAILURE}`);
  return QUILLET_BUILT_APP;
}

export function getBuiltGallery(): string {
  const { QUILLET_BUILT_GALLERY, QUILLET_GALLERY_FAILURE = "buildGallery has not run" } = process.env;
  if (!QUILLET_BUILT_GALLERY) throw new Error(`The gallery is not built: ${QUILLET_GALLERY_FAILURE}`);
  return QUILLET_BUILT_GALLERY;
}
