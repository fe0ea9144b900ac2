// What is fixed when the client is built. Every value can be replaced by a VITE_ variable of the build.
const env = import.meta.env

export const settings = {
  /** Web host of the menu icons and pictures; empty: the bound server. */
  iconHost: env.VITE_ICON_HOST ?? '',
  /** SM2 public key of the platform, 130 hexadecimal digits. */
  publicKey: env.VITE_PUBLIC_KEY ?? '',
  /** Address that file rows carry inside the company's network; empty: none. */
  internalFileService: env.VITE_INTERNAL_FILE_SERVICE ?? '',
  /** Server address and host name of the customer whose tasks open by a table of their own; empty: none. */
  deploymentAddress: env.VITE_DEPLOYMENT_ADDRESS ?? '',
  deploymentHost: env.VITE_DEPLOYMENT_HOST ?? '',
  updateInformation: env.VITE_UPDATE_INFORMATION ?? '',
  androidDownload: env.VITE_ANDROID_DOWNLOAD ?? '',
  /** Open-platform host of the official accounts, and the web host that takes the authorisation. */
  accountHost: env.VITE_ACCOUNT_HOST ?? 'https://open.weixin.qq.com',
  webHost: env.VITE_WEB_HOST ?? '',
  /** Set by the Android build when the app carries a push service's configuration. */
  pushService: env.VITE_PUSH_SERVICE ?? '',
  /** Tiles of the maps, as {z}/{x}/{y}; a mere path lies on the bound server. */
  mapTiles: env.VITE_MAP_TILES ?? '',
  /** Where the check-in page and the video-preview service stand; a mere path lies on the bound server. Empty: none. */
  checkInPage: env.VITE_CHECK_IN_PAGE ?? '',
  previewService: env.VITE_PREVIEW_SERVICE ?? '',
  /** Base address of the outside service that names the place at a point. */
  mapService: env.VITE_MAP_SERVICE ?? '',
  /** Pages of the three test screens. */
  testPages: {
    player: env.VITE_TEST_PLAYER ?? '',
    features: env.VITE_TEST_FEATURES ?? '',
    userAgent: env.VITE_TEST_USER_AGENT ?? '',
  },
}

/** Whether a server is that of the customer with an edition of their own. */
export const isDeployment = (address: string) =>
  [settings.deploymentAddress, settings.deploymentHost].some((marker) => contains(address, marker))

/** An empty marker matches nothing. */
export const contains = (text: string, marker: string) => marker !== '' && text.includes(marker)
