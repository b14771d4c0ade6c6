/** The actions of a folder's share sheet, in their order. Each value is the key of its label. */
export enum ShareChannelAction {
  downloadQr = "title_download_qr",
  copyLink = "title_copy_link",
  shareQr = "title_share_qr",
}
