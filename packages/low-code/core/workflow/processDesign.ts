/*
 * Loads what the workflow editor starts from, out of one of three sources chosen by `flowType`.
 * Each loader fetches a definition, fills in what it lacks, and returns the same shape: the global
 * settings, a copy of them taken at load, the drawn nodes and data for the editor. Definitions of
 * processes pass through `completed` first, because later steps count on `instVariable` being a
 * list. Where no nodes are stored, the request's default design takes their place.
 */
import { copy } from '../values/copy'
import { treeOf } from '../values/storedList'
import {
  asRecord,
  getFlowByServiceId,
  getManagedProcess,
  getMessageParams,
  getProcessMethods,
  getWorkflowProcess,
  type DesignConfig,
  type DesignContent,
  type ListenerResource,
  type ProcessMethod,
  type ProcessRecord,
  type ProcessVariable,
} from './definitions.api'

/** What the page that edits a workflow begins with. */
export interface ProcessDesign {
  globalData: object
  designData?: object
  apiInitData: object
  userData: object
  navData: { defaultIndex?: number }
}
export interface DesignRequest {
  flowType?: string
  id: string
  version?: string
  code?: string
  messageId?: string
  /** Stands where the definition has no design yet. */
  defaultDesignData?: object
}

const CONTROL = { code: true, name: true, desc: true, dataType: true, 'actionBtn-del': true }
/**
 * Spread into the process object and its fields, which therefore share the one `CONTROL` object: a
 * change to it through one entry would show in the others. What stands after the spread wins, as
 * the fields' empty `attrVals` does.
 */
const ALWAYS = { sorted: 1, relus: [], isDefault: true, ctrlSelf: CONTROL, attrVals: '{}' }
/**
 * In the order code, name, description, key. The first row becomes 流程对象-发起人 at `_process._owner`,
 * the name and path that `OWNER` repeats.
 */
const PROCESS_FIELDS = [
  ['_owner', '发起人', '发起人', '1624526407322'],
  ['_inst_id', '实例id', '流程实例id', '1623526407322'],
  ['_inst_name', '实例标题', '实例标题', '1524526407322'],
  ['_def_id', '模型id', '流程模型id', '1324526407322'],
  ['_def_name', '模型名称', '流程模型名称', '1624526317322'],
] as const

/** Every process knows itself. */
const processObject = (): ProcessVariable => ({
  ...ALWAYS,
  code: '_process',
  name: '流程对象',
  desc: '流程对象',
  dataType: 'OBJECT',
  javaType: 'java.util.Map',
  pathCode: '_process',
  pcode: '',
  key: '1624526607322',
  children: PROCESS_FIELDS.map(([code, name, desc, key]) => ({
    ...ALWAYS,
    attrVals: '',
    code,
    name: `流程对象-${name}`,
    desc: `流程参数-${desc}`,
    dataType: 'SHORT_TEXT',
    javaType: 'java.lang.String',
    pcode: '_process',
    pathCode: `_process.${code}`,
    key,
  })),
})
/**
 * Explains the placeholder in the default title: a process named 请假 gets the title "${var1}请假",
 * and this entry ties var1 to the initiator.
 */
const OWNER = {
  pathCode: '_process._owner',
  code: '_owner',
  dataType: 'SHORT_TEXT',
  codeVal: '${var1}',
  name: '流程对象-发起人',
  javaType: 'java.lang.String',
}

/** A definition that was never published has neither rights nor a title of its own. */
function completed(record: ProcessRecord): ProcessRecord {
  // "2024-01-02T03:04:05" becomes "2024-01-02 03:04:05"; a missing time stays undefined.
  const time = (text?: string) => text?.replace(/T/g, ' ')
  // Services of canvas pages write it shorter.
  const known =
    (record.processRevisionId ?? record.procdefRevisionId)
      ? { ...record, createTime: time(record.createTime), updateTime: time(record.updateTime) }
      : {
          ...record,
          instAuthrization: '["back", "void", "delete"]',
          instTitle: `\${var1}${record.name}`,
          instTitleVariable: JSON.stringify([OWNER]),
          instVariable: [processObject()],
        }
  // Published records may bring the variables as JSON text, unpublished ones get a list above;
  // both leave here as a list.
  return { ...known, instVariable: asRecord<ProcessVariable[]>(known.instVariable, []) }
}

const EVENTS = [
  ['流程结束后', 3],
  ['流程作废后', 4],
  ['流程删除后', 6],
] as const

/** What runs after a process; nothing where nobody listens. */
function eventParams({ eventListeners = [] }: DesignConfig) {
  // Undefined rather than an empty list, so that the caller leaves `eventParams` out altogether.
  if (!eventListeners.length) return undefined
  const events = eventListeners.flatMap(({ event = [] }) => event)
  // One group for each moment, even when nothing runs then; events with another key are dropped.
  // An event with `keyValue` "4" and the data [{"resourceId":"9"}] lands under 流程作废后 as an entry
  // with id "9", and keeps "4" as text.
  return EVENTS.map(([name, key]) => ({
    name,
    key,
    arrData: events
      .filter(({ keyValue }) => Number(keyValue) === key)
      .flatMap(({ data, keyValue }) =>
        asRecord<ListenerResource[]>(data, []).map((resource) => ({
          inputParams: resource.inboundVars,
          returnParams: resource.outboundVars,
          id: resource.resourceId,
          resourceUrl: resource.resourceUrl,
          name: resource.resourceName,
          code: resource.code,
          keyValue,
        })),
      ),
  }))
}

/**
 * A parent that is missing, null, 0 or "0" means the top level; a `parentId` of 12 means inside.
 */
const isInside = ({ parentId }: ProcessVariable) => String(parentId ?? 0) !== '0'
/**
 * Marks copies of the flat entries before `treeOf` gets them, so the method's own list stays
 * unmarked. Missing parameters count as an empty list.
 */
const treeIn = (variables: string | ProcessVariable[] | undefined) =>
  treeOf(asRecord(variables, []).map((variable) => ({ ...variable, ...(isInside(variable) && { isChild: true }) })))
const withTrees = (method: ProcessMethod) => ({
  ...method,
  invokerParams: treeIn(method.invokerParams),
  invokerResult: treeIn(method.invokerResult),
})

/** From the service that manages definitions. */
export async function loadProcessDefinition({ id, defaultDesignData }: DesignRequest): Promise<ProcessDesign> {
  const record = completed(await getManagedProcess(id))
  // Missing or empty content gives an empty record: no events, and the default design instead of
  // nodes.
  const { config = {}, node } = asRecord<DesignContent>(record.content, {})
  const events = eventParams(config)
  const globalData = {
    ...record,
    ...(record.nameI18n && { i18nConfig: { isI18n: true, zhCn: record.name, i18nKey: record.nameI18n } }),
    ...(events && { eventParams: events }),
  }
  // Without an answer `flowFuncData` is undefined, which doesn't stop the load.
  const methods = await getProcessMethods(record.id)
  return {
    globalData,
    apiInitData: copy(globalData),
    designData: node ?? defaultDesignData,
    userData: { ...config, flowFuncData: methods?.map(withTrees) },
    navData: {},
  }
}

/** From the service that runs processes. */
export async function loadWorkflowProcessDefinition({ id, defaultDesignData }: DesignRequest): Promise<ProcessDesign> {
  // Unlike the managed definition, this one gets no event groups, translation settings or methods;
  // the completed record itself is the global data.
  const globalData = completed(await getWorkflowProcess(id))
  const { config = {}, node } = asRecord<DesignContent>(globalData.content, {})
  return {
    globalData,
    apiInitData: copy(globalData),
    designData: node ?? defaultDesignData,
    userData: config,
    navData: {},
  }
}

/** Parameters of a message can be read, not changed. */
const readOnly = (variable: ProcessVariable): ProcessVariable => ({
  ...variable,
  disabled: true,
  ctrlSelf: { 'actionBtn-edit': false },
  attrVals: typeof variable.attrVals === 'string' ? variable.attrVals : JSON.stringify(variable.attrVals ?? {}),
  ...(variable.children && { children: variable.children.map(readOnly) }),
})

/** The flow that an event of a service runs. */
export async function loadServiceFlow({
  id,
  version,
  code,
  messageId,
  defaultDesignData,
}: DesignRequest): Promise<ProcessDesign> {
  const flow = await getFlowByServiceId(id, version)
  // With a message its parameters replace the flow's stored inputs, even when the message has none
  // or its service refuses.
  const inputVars = messageId ? (await getMessageParams(messageId)).map(readOnly) : (flow?.flowVars?.inputVars ?? [])
  // A flow without settings is tied to the service through the request's own id, code and version.
  const config = flow?.config ?? { serviceId: id, code, version }
  // Both lists stand after the spread, so that read-only message parameters win over the stored
  // ones and a missing list becomes an empty one.
  const globalData = { config, ...flow?.flowVars, inputVars, middleVars: flow?.flowVars?.middleVars ?? [] }
  return {
    globalData,
    apiInitData: copy(globalData),
    designData: flow?.node ?? defaultDesignData,
    userData: { jumpGlobalTab: true },
    // A service without a flow begins with its settings.
    navData: { defaultIndex: flow ? 0 : 1 },
  }
}

const loaders: Record<string, (request: DesignRequest) => Promise<ProcessDesign>> = {
  process: loadProcessDefinition,
  workflow: loadWorkflowProcessDefinition,
  service: loadServiceFlow,
}
/**
 * A `flowType` without a loader gives an empty start without asking a service; the default design
 * isn't used then.
 */
export const loadProcessDesign = (request: DesignRequest): Promise<ProcessDesign> =>
  loaders[request.flowType ?? '']?.(request) ??
  Promise.resolve({ globalData: {}, apiInitData: {}, userData: {}, navData: {} })
