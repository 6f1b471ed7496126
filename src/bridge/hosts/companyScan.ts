import { loadScript } from '@/common/platform/pageResources'

/** What the company's single sign-on left for this launch: 1 and its id, when the company scans with a script of its own. */
function companyOfScan(): string | undefined {
  const { qrSwitch, companyId } = (JSON.parse(sessionStorage.getItem('freeAuthAppScan') ?? 'null') ?? {}) as { qrSwitch?: number | string; companyId?: string }
  return Number(qrSwitch) === 1 && companyId ? companyId : undefined
}

/** Loads the company's scanner, which defines `mrlAppScanQRCode`. The id comes from an address that anybody can write: it may name no other script. */
export async function initCompanyScan(): Promise<void> {
  try {
    const companyId = companyOfScan()
    if (!companyId || !/^[A-Za-z0-9-]+$/.test(companyId)) return
    await loadScript({ id: 'companyScan', src: `../bridge/callScanBridge-${companyId}.js?_r=${Date.now()}` })
  } catch (error) {
    console.warn(`getQRRemoteJS: ${error instanceof Error ? error.message : String(error)}`)
  }
}
