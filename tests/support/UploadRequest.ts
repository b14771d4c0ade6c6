/**
 * Carries an upload through `fetch` behind the callbacks of `XMLHttpRequest`. What `open` and
 * `setRequestHeader` store is used by `send`, which encodes the form, streams it in portions and
 * then calls the handler for success, failure or abort.
 */
const PORTION = 2 ** 16;

/** A replacement for `XMLHttpRequest`, which Node lacks, with the parts that an upload needs, including progress. */
class UploadRequest {
  readonly upload: { onprogress?(progress: { loaded: number; total: number }): void } = {};
  onload?(): void;
  onerror?(): void;
  onabort?(): void;
  status = 0;
  responseText = "";
  private url = "";
  private readonly headers = new Headers();
  private readonly controller = new AbortController();

  open(_method: "POST", url: string): void {
    this.url = url;
  }

  setRequestHeader(name: string, value: string): void {
    this.headers.set(name, value);
  }

  abort(): void {
    this.controller.abort();
  }

  async send(form: FormData): Promise<void> {
    const { signal } = this.controller;
    try {
      const encoded = new Response(form);
      // The type names the boundary used in the encoded bytes, so it must replace any that the
      // caller has set.
      this.headers.set("content-type", encoded.headers.get("content-type") ?? "");
      const body = this.portion(await encoded.bytes());
      // `fetch` demands `duplex` when the body is a stream.
      const options = { method: "POST", headers: this.headers, body, signal, duplex: "half" };
      const response = await fetch(this.url, options);
      this.status = response.status;
      this.responseText = await response.text();
    } catch {
      return signal.aborted ? this.onabort?.() : this.onerror?.();
    }
    // Reached with any HTTP status, even 500. Outside the `try`, an error thrown by this handler
    // does not count as a failed upload.
    this.onload?.();
  }

  private portion(bytes: Uint8Array<ArrayBuffer>): ReadableStream<Uint8Array<ArrayBuffer>> {
    let loaded = 0;
    return new ReadableStream({
      pull: (stream) => {
        // 150,000 bytes are reported as 65,536, 131,072 and 150,000 before the stream closes. An
        // empty body closes without any progress.
        if (loaded === bytes.length) return stream.close();
        const portion = bytes.subarray(loaded, loaded + PORTION);
        stream.enqueue(portion);
        loaded += portion.length;
        this.upload.onprogress?.({ loaded, total: bytes.length });
      },
    });
  }
}

globalThis.XMLHttpRequest ??= UploadRequest as never;
