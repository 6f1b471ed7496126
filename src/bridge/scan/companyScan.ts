import { readStored } from '@/common/stored'

interface ScanSwitch {
  qrSwitch?: number | string
  companyId?: string
}

/**
 * The company that scans with a script of its own in this launch, as its single sign-on has left it.
 * The id comes from an address that anybody can write: one that could name another script doesn't count.
 */
export function scanCompany(): string | undefined {
  const { qrSwitch, companyId = '' } = readStored<ScanSwitch>('freeAuthAppScan', {}, sessionStorage)
  return Number(qrSwitch) === 1 && /^[A-Za-z0-9-]+$/.test(companyId) ? companyId : undefined
}

declare global {
  interface Window {
    /** Defined by the company's script. */
    mrlAppScanQRCode?: () => Promise<string>
  }
}

/** Rejects without a value when the script didn't load. */
export const scanForCompany = (): Promise<string> => window.mrlAppScanQRCode?.() ?? Promise.reject()
