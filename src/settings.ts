// Settings that are fixed at build time, each by a VITE_ variable. The "bound server" is the one whose QR code the user
// scanned on the login screen.
const env = import.meta.env

export const settings = {
  /** The host of the menu icons and pictures. If empty, they come from the bound server. */
  iconHost: env.VITE_ICON_HOST ?? '',
  /** SM2 public key of the platform, 130 hexadecimal digits. */
  publicKey: env.VITE_PUBLIC_KEY ?? '',
  /** The file service's address inside the company's network, as it appears in file rows. May be empty. */
  internalFileService: env.VITE_INTERNAL_FILE_SERVICE ?? '',
  /** Address and host name of the one customer's server that has its own bidding details; see `isDeployment`. */
  deploymentAddress: env.VITE_DEPLOYMENT_ADDRESS ?? '',
  deploymentHost: env.VITE_DEPLOYMENT_HOST ?? '',
  updateInformation: env.VITE_UPDATE_INFORMATION ?? '',
  androidDownload: env.VITE_ANDROID_DOWNLOAD ?? '',
  /** The host that authorises official accounts (公众号), and the web host that it redirects to afterwards. */
  accountHost: env.VITE_ACCOUNT_HOST ?? 'https://open.weixin.qq.com',
  webHost: env.VITE_WEB_HOST ?? '',
  /** Set by the Android build when the app carries a push service's configuration. */
  pushService: env.VITE_PUSH_SERVICE ?? '',
  /** The map tiles' address, with {z}/{x}/{y} in it. A path without a host is on the bound server. */
  mapTiles: env.VITE_MAP_TILES ?? '',
  /** The check-in page and the video preview service, if any. A path without a host is on the bound server. */
  checkInPage: env.VITE_CHECK_IN_PAGE ?? '',
  previewService: env.VITE_PREVIEW_SERVICE ?? '',
  /** The base address of the outside service that gives the place name for a position. */
  mapService: env.VITE_MAP_SERVICE ?? '',
  /** Pages of the three test screens. */
  testPages: {
    player: env.VITE_TEST_PLAYER ?? '',
    features: env.VITE_TEST_FEATURES ?? '',
    userAgent: env.VITE_TEST_USER_AGENT ?? '',
  },
}

/** Whether this is the server of the customer who gets the `_Bj` edition of some bidding details. */
export const isDeployment = (address: string) =>
  [settings.deploymentAddress, settings.deploymentHost].some((marker) => contains(address, marker))

/** Like `includes`, but an empty marker (a setting that isn't set) matches nothing. */
export const contains = (text: string, marker: string) => marker !== '' && text.includes(marker)
