/**
 * Builds the starting state of a store: a few objects with preset values, and many fields whose
 * names stand in three space-separated strings. Those fields begin as an empty string, an empty
 * record or an empty array, depending on the string. The names are split at runtime and in the
 * types alike, so a word added to a string becomes a typed field.
 */
const TEXTS =
  'storage optionOnlyCode appOnlyCode onlyCode objectOnlyCode formOnlyCode listOnlyCode mixLayoutOnlyCode' as const
const RECORDS =
  'optionList optionItem optionType topMenuData operationData dataFieldCustom dataFieldSystem formObject dataViewForm dataViewList mixLayoutList updateFormObject myapp Category PersonalList appDetail activeAppInfo' as const
const LISTS =
  'appList appCategoryList classifyList portalList pageCategoryList unionList statisList slaveList refList relationList complexList statisFieldList unionMember unionOrg associationList standardObject customObject compList CompListAmdin dataFieldTree categoryArr setMainBody responseEdit transferTargetKeys' as const

/**
 * Splits at single spaces, so 'a b' gives 'a' | 'b'.
 */
type Words<T extends string> = T extends `${infer First} ${infer Rest}` ? First | Words<Rest> : T
/**
 * `make` runs once for each name, so no two fields share one array or record.
 */
const each = <T extends string, V>(names: T, make: () => V) =>
  Object.fromEntries(names.split(' ').map((name) => [name, make()])) as Record<Words<T>, V>

/** What the platform's administration begins with. */
export const adminState = () => ({
  companyDec: { companyId: '', companyName: '', companyType: 1, init: 2 },
  menuIndex: 3,
  userObject: { errorCode: 0, errLoading: false, statusCode: 200 },
  dataViewLists: { records: [] as unknown[], total: 0 },
  conditionGroups: { operator: 'and', subCriteria: [] as unknown[] },
  dataAllArray: { tData: [] as unknown[], bData: [] as unknown[] },
  ...each(TEXTS, () => ''),
  ...each(RECORDS, (): Record<string, unknown> => ({})),
  ...each(LISTS, (): unknown[] => []),
})
export type AdminStoreState = ReturnType<typeof adminState>
