/*
 * Puts a button at the right edge of the page that steps the phone through its kinds of network.
 * The current kind lives in the network module, and the button reads it at each click, so a change
 * made elsewhere shows on the label only after the next click.
 */
import type { NetworkType } from './device'
import { networkType, setNetwork } from './network'
import { element, layer } from './sheet'

const NEXT: Record<NetworkType, NetworkType> = { wifi: 'mobile', mobile: 'none', none: 'wifi' }
const LABELS: Record<NetworkType, string> = { wifi: 'Wi-Fi', mobile: '5G', none: '✕' }

/** The network switch for people; tests have `phone.network()`. */
export function showSwitch(): void {
  // Browsers driven by automation set this flag, so no button covers the page in tests.
  if (navigator.webdriver) return
  document.addEventListener('DOMContentLoaded', () => {
    const button = element('button', { textContent: LABELS[networkType()], ariaLabel: 'network' })
    button.style.cssText =
      'position:absolute;top:62%;right:0;min-height:32px;padding:0 8px;border-radius:8px 0 0 8px;background:#28536b;color:#fff;font-size:12px;opacity:.6;pointer-events:auto'
    button.onclick = () => {
      setNetwork(NEXT[networkType()])
      button.textContent = LABELS[networkType()]
    }
    layer().root.append(button)
  })
}
