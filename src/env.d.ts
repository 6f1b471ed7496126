/// <reference types="vite/client" />

/** What index.html sets before the app runs: one build serves one tenant edition. */
interface Window {
  sponsor?: string
  undertake?: string
  hotline?: string
  corporateIdentity?: string
  companyId?: string
  companyName?: string
  _domain_?: string
  _version_?: string
  appVersion?: string
  _isOpenChangeSite_?: boolean
  _isOpenProxy?: boolean
  _app_url_temp_root?: string
  /** Set when the server no longer has a script of this release. */
  isOutdated?: boolean
  /** Of the build: settles when the browser has the script, so that it can't get lost any more. Another try asks anew. */
  loadScript?: (address: string) => Promise<void>
  mrlEdition?: Partial<import('./common/settings/edition.types').Edition>
}

declare module '*.vue' {
  import type { DefineComponent } from 'vue'
  const component: DefineComponent<Record<string, unknown>, Record<string, unknown>, unknown>
  export default component
}

declare module 'des.js' {
  interface Cipher {
    update: (bytes: ArrayLike<number>) => number[]
    final: () => number[]
  }
  export const DES: { create: (options: { type: 'encrypt' | 'decrypt'; key: ArrayLike<number> }) => Cipher }
}

/** The smaller build of the library comes without types of its own. */
declare module 'hls.js/light' {
  export { default } from 'hls.js'
}
