import { type ComponentProps, type CSSProperties, memo, type ReactNode, useState } from "react";
import { isInLocalNetwork } from "@/formats/localNetwork";

export type ImageSource = string | { uri?: string | null } | null | undefined;

const OBJECT_FIT = { cover: "cover", contain: "contain", stretch: "fill", center: "scale-down" } as const;

export type ResizeMode = keyof typeof OBJECT_FIT;

interface MyImageProperties extends Omit<ComponentProps<"img">, "src" | "children"> {
  source?: ImageSource;
  containerStyle?: CSSProperties;
  /** Shown in the picture's place while there is no address, or when it cannot be loaded. */
  childrenError?: ReactNode;
  resizeMode?: ResizeMode;
}

const FILL: CSSProperties = { width: "100%", height: "100%" };

/**
 * Most addresses come from other people. Since the page itself is a file, it could load one that names a local file or
 * a network share, and Windows would sign the user in at that share. So only the app's own pictures may be files.
 */
function isForbidden(address: string): boolean {
  if (!URL.canParse(address, document.baseURI)) return false;
  const url = new URL(address, document.baseURI);
  if (url.href.startsWith(new URL(".", document.baseURI).href)) return false;
  return url.protocol === "file:" || (url.protocol.startsWith("http") && isInLocalNetwork(url));
}

function Attempt({
  address,
  childrenError,
  resizeMode = "cover",
  alt = "",
  style,
  onError,
  ...image
}: Omit<MyImageProperties, "source" | "containerStyle"> & { address: string }) {
  const [hasFailed, setHasFailed] = useState(false);
  if (!address || hasFailed || isForbidden(address)) {
    return <span style={{ display: "flex", overflow: "hidden", ...FILL, ...style }}>{childrenError}</span>;
  }
  return (
    <img
      draggable={false}
      {...image}
      src={address}
      alt={alt}
      style={{ display: "block", objectFit: OBJECT_FIT[resizeMode], ...FILL, ...style }}
      onError={(event) => {
        setHasFailed(true);
        onError?.(event);
      }}
    />
  );
}

/** A new address gets a new element, so that neither the former picture nor its failure is still shown. */
export const MyImage = memo(function MyImage({ source, containerStyle, ...picture }: MyImageProperties) {
  const address = (typeof source === "string" ? source : source?.uri)?.trim() ?? "";
  return (
    <span style={{ display: "block", ...containerStyle }}>
      <Attempt key={address} address={address} {...picture} />
    </span>
  );
});
