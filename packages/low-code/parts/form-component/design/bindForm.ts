import type { PageComponent } from '@/contracts/lowCode'
import type { ComponentRecord, DataObject } from '../../../core/field/dataObject/dataField.types'
import { fieldToComponent } from '../../../core/field/dataObject/fieldToComponent'
import { formValueShape } from '../../../core/field/dataObject/formValueShape'
import type { LowCodePage } from '../../../core/page'
import type { FormSettings } from '../form.types'
import { attachBuildinConditions, makeFormStep } from './buildinConditions'
import { loadBuildinInterfaces, objectApis } from './buildinInterfaces'

/** Makes a form edit the records of a data object: with a component for each field, and a button that stores them. */
export async function bindForm(
  form: PageComponent<FormSettings>,
  object: DataObject,
  page: LowCodePage,
  components: ComponentRecord[],
  /** Those that its fields may name. */
  dataObjects: DataObject[] = [],
): Promise<void> {
  const { compAttr } = form
  // Every form gives its page this parameter.
  const formIdInfo = page.varMap.paramList.find(({ name }) => name === 'formId')!
  const { functionList } = makeFormStep({ label: '', formIdInfo })
  const buttons = functionList.filter(({ key }) => key === 'save')
  const fields = (object.fields ?? []).flatMap(
    (field) => fieldToComponent(field, components, { scene: 'create', dataObjects }) ?? [],
  )
  Object.assign(compAttr, {
    dataObjectCode: object.code,
    apis: objectApis(page.appCode, object.code),
    enableBuildinTableDataAction: true,
    childList: [fields],
    functionList: buttons,
  })
  Object.assign(compAttr, { definedSaaSData: formValueShape(compAttr, components, form) })
  attachBuildinConditions(buttons, object, formIdInfo)
  await loadBuildinInterfaces({ objectId: object.id, clientTypes: 2 }, compAttr)
}
