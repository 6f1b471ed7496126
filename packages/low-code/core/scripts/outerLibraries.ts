import { computed, h, onBeforeUnmount, onMounted, reactive, ref, watch, type Component } from 'vue'
import { formatScopedFilePath } from '@/bridge/files/fileAddresses'
import { decrypt } from '@/common/platform/cipher'
import { isLowCodeHost } from '@/common/settings/lowCodeHost'
import { readText } from '@/common/stored'
import type { CompAttr, PageComponent } from '@/contracts/lowCode'
import { getPageCompList } from '../request/definition.api'
import { getAxios } from '../request/getAxios.api'
import { paasStore } from './paasStore'

interface Library {
  default?: { install?: (framework: object, options: object) => void }
}
interface BuildInfo {
  clients?: string[]
  applications?: string[]
  components?: string[]
}

/** Libraries publish themselves on the window under a key that holds this. */
const NAME = 'outer-component-library'
const published = () =>
  Object.entries(window as unknown as Record<string, unknown>).filter(([key]) => key.includes(NAME)) as [
    string,
    Library,
  ][]

/** Pages name no other host. */
function ownScript(address: string): string {
  if (!isLowCodeHost(address)) throw new Error(`no scripts from ${address}`)
  return address
}

/** Where the bundle lies that holds a company's component. */
function libraryAddress({ origin, originSingle, buildInfo = {} }: CompAttr): string | undefined {
  if (originSingle) return ownScript(String(originSingle))
  if (!origin) return undefined
  const { clients, applications, components } = buildInfo as BuildInfo
  const build = [clients, applications, components].flatMap((names) => names?.slice(0, 1) ?? [])
  const file = `/${['dist', ...build].join('_')}/${NAME}.umd.min.js`
  // The back-end itself says where the company's file cloud is: it may be another host.
  const stored = origin.includes('scopeType=') && formatScopedFilePath(origin)
  if (stored) return stored.replace(/\/$/, '') + file
  const base = /^(https?:)?\//.test(origin) ? origin : decrypt(origin)
  return ownScript(base.replace(/\/$/, '') + file)
}

const VERSIONED = /\d{13}_[a-zA-Z-]*_\w*/
/** Of two libraries that bring a component of one name, the company's own wins over the standard one, the newer build over both. */
const rankOf = (address: string) => (VERSIONED.test(address) ? 2 : 0) + (address.includes('standard') ? 0 : 1)

const components = new Map<string, { component: Component; rank: number }>()

function install(library: Library, address: string): void {
  const rank = rankOf(address)
  const component = (name: string, own: Component) => {
    if ((components.get(name)?.rank ?? -1) <= rank) components.set(name, { component: own, rank })
  }
  const framework = { component, h, ref, reactive, computed, watch, onMounted, onBeforeUnmount }
  library.default?.install?.(framework, { paasStore, paasAxios: getAxios(), getAxios })
}

function runScript(address: string): Promise<void> {
  const known = new Set(published().map(([, library]) => library))
  return new Promise((done, fail) => {
    const script = Object.assign(document.createElement('script'), { src: address })
    script.onload = () => {
      // What this script has added, also under a key that another one had taken.
      for (const [, library] of published()) if (!known.has(library)) install(library, address)
      done()
    }
    script.onerror = () => {
      script.remove()
      fail(new Error(`组件库加载失败 ${address}`))
    }
    document.body.append(script)
  })
}

const loads = new Map<string, Promise<void>>()

/** Pages may leave the library out: the company's list of components knows it as well. */
async function listedAddress(compName: string): Promise<string | undefined> {
  const list = await getPageCompList().catch(
    (failure: unknown) => void console.warn('components of the company', failure),
  )
  const attr = list?.find((listed) => listed.compName === compName)?.compAttr as CompAttr | string | undefined
  return attr && libraryAddress(typeof attr === 'string' ? readText(attr, { uid: '' }) : attr)
}

/** A component that the company has built outside the page designer; undefined for one that it has put together there. */
export async function outerComponent({ compName, compAttr }: PageComponent): Promise<Component | undefined> {
  const address = libraryAddress(compAttr) ?? (await listedAddress(compName))
  if (!address) return undefined
  const loading = loads.get(address) ?? runScript(address)
  loads.set(address, loading)
  try {
    await loading
  } catch (failure) {
    // A lost script can be asked for again.
    loads.delete(address)
    throw failure
  }
  return components.get(compName)?.component
}

// No page needs this yet.

/** Of Internet Explorer or the old Edge; false for every other browser. */
export function getIEVersion(agent = navigator.userAgent): number | false {
  const [, version] = /.(?:MSIE |Trident\/.*rv:|Edge\/)(\d+)/.exec(agent) ?? []
  return version ? Number(version) : false
}
