/*
 * Asks the services for process definitions, callable methods, service flows and message
 * parameters. Requests go through one helper, and the functions differ in how they treat a
 * refusal: a definition or flow throws, message parameters fall back to an empty list, and methods
 * stay silently undefined. Stored JSON may arrive as text or already parsed, and `asRecord` evens
 * that out.
 */
import { idPath } from '@/common/api/paths'
import { parseJson } from '@/common/request/json'
import type { PaasReply } from '@/contracts/lowCode'
import { isFailed, tellRefusal } from '../request/failures'
import { askReply } from '../request/paas.api'

/** A process as its services store it; `content` holds the design. */
export interface ProcessRecord {
  id: string
  name: string
  nameI18n?: string
  processRevisionId?: string
  createTime?: string
  updateTime?: string
  /**
   * Text or object, so read it through `asRecord`.
   */
  content?: string | DesignContent
  instAuthrization?: string
  instTitle?: string
  instTitleVariable?: string
  instVariable?: string | ProcessVariable[]
  [field: string]: unknown
}
export interface ListenerResource {
  inboundVars?: unknown
  outboundVars?: unknown
  resourceId?: string
  resourceUrl?: string
  resourceName?: string
  code?: string
}
export interface DesignConfig {
  /**
   * `keyValue` says when the event runs, as a number or its text; `data` is JSON text holding a
   * list of `ListenerResource`.
   */
  eventListeners?: { event?: { keyValue?: number | string; data?: string }[] }[]
  [field: string]: unknown
}
export interface DesignContent {
  config?: DesignConfig
  node?: object
}
/** An entry of a tree of parameters. */
export interface ProcessVariable {
  id?: string
  parentId?: string | number
  code?: string
  name?: string
  dataType?: string
  attrVals?: unknown
  children?: ProcessVariable[]
  [field: string]: unknown
}
export interface ProcessMethod {
  invokerParams?: string | ProcessVariable[]
  invokerResult?: string | ProcessVariable[]
  [field: string]: unknown
}
export interface ServiceFlow {
  node?: object
  flowVars?: { inputVars?: ProcessVariable[]; middleVars?: ProcessVariable[] }
  [field: string]: unknown
}

/** Texts inside answers hold long ids as well. */
export const asRecord = <T>(value: string | T | undefined, fallback: T): T =>
  typeof value === 'string' ? (value ? parseJson<T>(value) : fallback) : (value ?? fallback)

/**
 * Callers never go on without data: a reply that succeeded but brings null or nothing is told and
 * thrown just like a failed one.
 */
function needed<T>(reply: PaasReply<T>): T {
  if (!isFailed(reply) && reply.data) return reply.data
  tellRefusal(reply)
  throw new Error('请求错误！')
}

const ask = <T>(url: string, params?: object) => askReply<T>({ url, params, noPopupMessage: true })

export const getManagedProcess = async (id: string): Promise<ProcessRecord> =>
  needed(await ask<ProcessRecord>(`paas-mgr/workflow/procdef/${idPath(id)}`))
export const getWorkflowProcess = async (id: string): Promise<ProcessRecord> =>
  needed(await ask<ProcessRecord>(`workflow/workflow/procdef/getById//${idPath(id)}`))

/** What a process may call; nothing when the service doesn't say. */
export async function getProcessMethods(processDefId: string): Promise<ProcessMethod[] | undefined> {
  // A rejected request and a failed reply both end as undefined, so a design can still open
  // without its methods.
  const reply = await ask<ProcessMethod[]>('paas-mgr/workflow/procdef/methods', { processDefId }).catch(() => undefined)
  return reply && !isFailed(reply) ? reply.data : undefined
}

/** The flow of a service; undefined while it has none. */
export async function getFlowByServiceId(serviceId: string, version?: string): Promise<ServiceFlow | undefined> {
  const reply = await ask<ServiceFlow>('paas-mgr/flowInfo/getFlowByServiceId', { serviceId, version })
  // `needed` gets failed replies only, so here it tells and throws. A good reply without data
  // passes through, since a service may have no flow yet.
  return isFailed(reply) ? needed(reply) : reply.data
}
export async function getMessageParams(messageId: string): Promise<ProcessVariable[]> {
  const reply = await ask<{ params?: string }>(`paas-mgr/message/${idPath(messageId)}`)
  if (!isFailed(reply)) return asRecord<ProcessVariable[]>(reply.data?.params, [])
  // Told but not thrown: the caller goes on with no parameters. A rejected request still reaches
  // the caller.
  tellRefusal(reply)
  return []
}
