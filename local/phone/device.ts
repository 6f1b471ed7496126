/** The phone that is being played, and what its user prepared for it. */
export type Kind = 'android' | 'ios' | 'harmony'
export type NetworkType = 'wifi' | 'mobile' | 'none'
export type Answer = (value?: unknown) => void

export const kind =
  (['android', 'ios', 'harmony'] as const).find((name) => name === new URLSearchParams(location.search).get('phone')) ??
  'android'

const AGENTS = {
  android: [
    'Mozilla/5.0 (Linux; Android 13; Starlight S2) AppleWebKit/537.36 (KHTML, like Gecko) Version/4.0 Chrome/110.0.0.0 Mobile Safari/537.36',
    'Linux armv8l',
  ],
  ios: [
    'Mozilla/5.0 (iPhone; CPU iPhone OS 16_6 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Mobile/15E148',
    'iPhone',
  ],
  harmony: [
    'Mozilla/5.0 (Phone; Harmony 4.2) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/114.0.0.0 Mobile',
    'Linux armv8l',
  ],
} as const
export const model = {
  android: { version: '13', model: 'Starlight S2' },
  ios: { version: '16.6', model: 'iPhone' },
  harmony: { version: '4.2', model: 'Starlight H1' },
}[kind]

/** Where the app's own files lie; HarmonyOS names them without a folder. */
export const folders = {
  android: 'file:///storage/emulated/0/Android/data/app/files/',
  ios: 'file:///var/mobile/Containers/Data/Application/app/Documents/',
  harmony: '',
}
export const applicationFolder = folders[kind]

export function showAgent(): void {
  const [userAgent, platform] = AGENTS[kind]
  for (const [name, value] of Object.entries({ userAgent, platform }))
    Object.defineProperty(navigator, name, { get: () => value, configurable: true })
}

/** What the app asked the phone for, oldest first. */
export const calls: { name: string; args: unknown }[] = []

/** Every call is answered in a later turn, never inside the call. */
export const later = (run: () => void): void => void setTimeout(run)
export const wait = (ms: number): Promise<void> => new Promise((done) => setTimeout(done, ms))

/** Settles a callback pair with a promise. */
export function answerWith(work: () => unknown, success?: Answer, failure?: Answer): void {
  later(() => {
    Promise.resolve()
      .then(work)
      .then(
        (value) => success?.(value),
        (error: unknown) => failure?.(error instanceof Error ? error.message : error),
      )
  })
}

/** Raises one of the container's events on the document. */
export function raise(name: string, fields: Record<string, unknown> = {}, detail?: unknown): void {
  document.dispatchEvent(Object.assign(new CustomEvent(name, { detail }), fields))
}
