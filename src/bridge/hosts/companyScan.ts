/*
 * Loads the script of the company that scanCompany names, if any, and tells whether scanning
 * through it is possible. A failed load is logged, not thrown.
 */
import { loadScript } from '@/common/platform/pageResources'
import { scanCompany } from '../scan/companyScan'

/** Loads the company's scanner, which defines `mrlAppScanQRCode`. */
export async function initCompanyScan(): Promise<void> {
  try {
    const companyId = scanCompany()
    if (companyId)
      await loadScript({ id: 'companyScan', src: `../bridge/callScanBridge-${companyId}.js?_r=${Date.now()}` })
  } catch (error) {
    console.warn(`getQRRemoteJS: ${error instanceof Error ? error.message : String(error)}`)
  }
}

export async function hasCompanyScan(): Promise<boolean> {
  await initCompanyScan()
  // An id alone isn't enough, since its script may have failed to load.
  return Boolean(scanCompany() && window.mrlAppScanQRCode)
}
