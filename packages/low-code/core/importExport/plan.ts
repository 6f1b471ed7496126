/*
 * Turns the configuration of an action into a plan of imports and exports, and the plan into what
 * a request needs. planOf builds the plan, withStored lays the stored texts and sheet fields over
 * it, and exportRequest works out the values of each sheet from the page at the moment of the
 * call. For an import, withFile adds the id of the stored file to the parameters. The plan and the
 * parameters handed in are copied, not changed.
 */
import { readText } from '@/common/stored'
import type { ApiInfo, I18nText, ParamConfigItem, ParamsConfig } from '@/contracts/lowCode'
import { criteriaOf, criteriaValues, merged, pageCriteria, reqConfig, type CriteriaConfig } from '../lists/query'
import type { ImExportPlan as StoredPlan } from '../request/services.api'
import { getI18nText } from '../texts'
import { buildParamValues, fillUndefined } from '../values/params'
import type { ValueContext } from '../values/paths'

/* How the records of a page go out as files, and come in from them. */

interface PlanButton {
  btnNameI18n?: I18nText
}
export interface ImportTemplate {
  id?: string
  downloadBtn?: PlanButton
  templateFile?: { id?: string; filename?: string }
  importBtn?: PlanButton
  /** Endings that the file chooser offers. */
  accept?: string
  importInterface?: ApiInfo
  inputParams?: ParamsConfig
}
interface SheetField {
  code: string
  label?: string
  labelI18n?: I18nText
}
/**
 * withStored finds the stored counterpart of a sheet by `id`.
 */
interface TemplateSheet {
  id?: string
  sheetNameI18n?: I18nText
  dataObject?: {
    dataObjectConfig?: {
      interfaceInfo?: ApiInfo & { optCode?: string }
      useCustomFilter?: boolean
      customFileterConfig?: CriteriaConfig
    }
  }
  /**
   * Their order is the order of `fieldContentList` in the export request.
   */
  showFields?: SheetField[]
}
export interface ExportTemplate {
  id?: string
  downloadBtn?: PlanButton
  dataSource?: 'interface' | 'dataObject'
  exportInterface?: ApiInfo
  inputParams?: ParamsConfig
  exportFileNameI18n?: I18nText
  templateSheets?: TemplateSheet[]
}
export interface Plan {
  id?: string
  planNameI18n?: I18nText
  /** Rich text. */
  planInfo?: I18nText
  importTemplates: ImportTemplate[]
  extTemplates: ExportTemplate[]
}

/** What an action opens: a whole plan, or a single import. */
export function planOf(configData: Record<string, unknown>): Plan {
  const { planInfo, bindInfo, inputParams, accept } = configData
  // The empty lists come first, so a planInfo that lacks one of the keys still has a list to map
  // over.
  if (planInfo) return { importTemplates: [], extTemplates: [], ...(planInfo as Partial<Plan>) }
  const template = { importInterface: bindInfo, inputParams, accept } as ImportTemplate
  return { importTemplates: [template], extTemplates: [] }
}

const sheetsOf = (templates: ExportTemplate[]) => templates.flatMap(({ templateSheets = [] }) => templateSheets)
/** The stored plan knows its name, its words and the fields of its sheets best. */
export function withStored(plan: Plan, stored: StoredPlan | undefined): Plan {
  if (!stored) return plan
  const known = sheetsOf(readText<ExportTemplate[]>(stored.extTemplate, []))
  // Searched over the sheets of all stored templates, whichever template the sheet itself is in.
  // Without a match, or without fields there, the sheet keeps its own.
  const fieldsOf = (sheet: TemplateSheet) => known.find(({ id }) => id === sheet.id)?.showFields ?? sheet.showFields
  return {
    ...plan,
    planNameI18n: readText<I18nText | undefined>(stored.planNameI18n, plan.planNameI18n),
    planInfo: readText<I18nText | undefined>(stored.planInfo, plan.planInfo),
    extTemplates: plan.extTemplates.map((template) => ({
      ...template,
      templateSheets: template.templateSheets?.map((sheet) => ({ ...sheet, showFields: fieldsOf(sheet) })),
    })),
  }
}

const labelOf = ({ labelI18n, label }: SheetField) => getI18nText(labelI18n, label)
/** A file with one sheet for each query, as the page's values ask now. */
export const exportRequest = (plan: Plan, template: ExportTemplate, context: ValueContext) => ({
  fileName: getI18nText(template.exportFileNameI18n),
  moduleId: plan.id,
  sheetModuleParamList: (template.templateSheets ?? []).map(({ sheetNameI18n, dataObject, showFields = [] }) => {
    const { interfaceInfo, useCustomFilter, customFileterConfig } = dataObject?.dataObjectConfig ?? {}
    // With `true`, formulas count beside the values of the page. Fixed values (`rightType` 0 and
    // 1) are left out, and so are paths that begin with 99.
    const criteria = useCustomFilter ? pageCriteria(criteriaOf(customFileterConfig), true) : []
    // Criteria that come out as "", null or undefined ask for nothing; 0 and false stay.
    const partVariable = merged(criteriaValues(criteria, context))
    // Each body parameter is bound to the query value under its own code, except `current` and
    // `size`, which keep their own setting. Only the body is used for a sheet.
    const { body } = reqConfig(interfaceInfo ?? {})
    return {
      apiId: interfaceInfo?.id,
      appCode: interfaceInfo?.appCode,
      objectCode: interfaceInfo?.objectCode,
      optCode: interfaceInfo?.optCode,
      sheetName: getI18nText(sheetNameI18n),
      fieldCodeMap: Object.fromEntries(showFields.map((field) => [field.code, labelOf(field)])),
      paramMap: fillUndefined(buildParamValues(body, { ...context, partVariable, pagination: {} })),
      fieldContentList: showFields.map((field) => ({ code: field.code, name: labelOf(field) })),
    }
  }),
})

const FILE_PARAMS = ['fileId', 'attachmentId']
/** The stored file goes along under both names by which services know it, each of them once. */
export function withFile(params: ParamsConfig = {}, fileId: string): ParamsConfig {
  const own = FILE_PARAMS.map((code): ParamConfigItem => ({
    code,
    dataType: 'SHORT_TEXT',
    rightValue: fileId,
    assignType: 1,
  }))
  // The body wins when both lists exist, even if it is empty. With neither, the parameters go back
  // as they came.
  const list = params.body ? 'body' : params.query ? 'query' : undefined
  if (!list) return params
  // Entries of the same codes are dropped before the new ones are added: a body with name and
  // fileId becomes name, fileId, attachmentId, both ids holding the new file.
  return { ...params, [list]: [...params[list]!.filter(({ code }) => !FILE_PARAMS.includes(String(code))), ...own] }
}

/** A refusal arrives as a file, too. */
export const isFile = (body: unknown): body is Blob => body instanceof Blob && body.size > 0 && !/json/.test(body.type)
