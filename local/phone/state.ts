import { element, ask } from './sheet'

/** What the phone holds besides its files. Tests read and set it through `phone`. */
export const state = {
  clipboard: '',
  /** Texts that the scanner and the microphone will give, the first first. */
  scans: [] as string[],
  spoken: [] as string[],
  /** 1, 2 landscape, 3 portrait. */
  orientation: 3 as 1 | 2 | 3,
  /** The screen stays on. */
  isAwake: false,
  hearsWakeWord: false,
  watermark: '',
  isWatchingReturns: false,
  /** The link that started the app. */
  launch: '',
  installed: { wechat: true, qq: true, weibo: true } as Record<string, boolean>,
  shared: [] as { client: string; message: Record<string, unknown> }[],
  album: [] as string[],
  /** The app may put pictures there. */
  isAlbumOpen: true,
  /** The member agrees to what the messenger asks. */
  vouches: true,
  notificationsAllowed: true,
  /** What the phone lets the app do: 3 allowed, 1 refused. */
  microphone: 3,
  camera: 1,
  position: { latitude: 31.2304, longitude: 121.4737 },
  push: { alias: '', tags: [] as string[], isStopped: false, badge: 0 },
}

export function keepPicture(picture: unknown): void {
  if (!state.isAlbumOpen) throw new Error('the app may not use the album')
  state.album.push(String(picture))
}

const askText = async (title: string): Promise<string> => {
  const field = element('textarea', { rows: 3 })
  return (await ask(title, ['OK', 'Cancel'], field)) === 0 ? field.value : ''
}

export const scan = async (prompt = 'QR'): Promise<{ text: string }> => ({
  text: state.scans.shift() ?? (await askText(prompt)),
})
export const listen = async (): Promise<string> => state.spoken.shift() ?? askText('🎤')
