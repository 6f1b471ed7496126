/*
 * Loads the stages of an activity list and decides which of them are open. Stages and grades are
 * asked for separately, and a stage's grade is found by its id. The stages are the answer that the
 * caller waits for; grades arrive on their own and open further stages when they do. Where the
 * list isn't learnt stage by stage, no grades are asked for and every stage is open.
 */
import { computed, ref } from 'vue'
import { useAnswer } from '@/common/answer/useAnswer'
import { randomId } from '@/common/randomId'
import type { ApiInfo, ValuePath } from '@/contracts/lowCode'
import { criteriaOf, criteriaValues, EVERYTHING, merged, pageCriteria, reqConfig } from '../../core/lists/query'
import type { ListRow, useListSource } from '../../core/lists/useListSource'
import { contextOf, usePage } from '../../core/page'
import { askRecords } from '../../core/lists/listRequest'
import { getValueByPath } from '../../core/values/paths'
import type { ActivityListSettings, StageConfig } from './activityList.types'

export interface Stage {
  id: string
  name: string
}

/** The stages of a list, and which of them are open to this member. */
export function useStages(
  settings: ActivityListSettings,
  config: StageConfig,
  { isDesigned, handleFailure }: ReturnType<typeof useListSource>,
) {
  const page = usePage()
  const context = () => contextOf(page)

  async function ask(api: ApiInfo, partVariable: Record<string, unknown>): Promise<ListRow[]> {
    const pagination = { current: 1, pageSize: EVERYTHING, size: EVERYTHING }
    const request = { ...context(), paramsConfig: reqConfig(api), pagination, partVariable }
    const reply = await askRecords(api, request, page)
    // An answer without a list of records counts as an empty one.
    return Array.isArray(reply.datas) ? (reply.datas as ListRow[]) : []
  }

  // The setting comes in three shapes: a boolean is taken as it is, 1 means a fixed value, and for
  // others the value is a path into the page. With 1 and "0" the result is false; with 2 the page
  // has to hold 1 at that path.
  const isLearnt = computed(() => {
    const { learnByStage, learnByStageValue } = config
    if (typeof learnByStage === 'boolean') return learnByStage
    if (Number(learnByStage) === 1) return Boolean(Number(learnByStageValue))
    return Number(getValueByPath(context(), learnByStageValue as ValuePath)) === 1
  })
  /** By stage; nobody knows them before the answer is in, and then only the first stage is open. */
  const grades = ref<Record<string, number>>({})
  async function loadGrades(): Promise<void> {
    const { stageGradeConfig: own } = config
    if (!isLearnt.value || !own) return
    const at = (path: ValuePath) => getValueByPath(context(), path)
    try {
      const rows = await ask(
        own.interfaceInfo,
        merged({
          [`query_${own.businessFieldItem.code}`]: at(own.businessRelateField),
          [`query_${own.studentFieldItem.code}`]: at(own.studentRelateField),
        }),
      )
      // The first grade of a stage counts.
      grades.value = Object.fromEntries(
        [...rows].reverse().map((row) => [String(row[own.stageFieldCode]), Number(row[own.gradeFieldCode]) || 0]),
      )
    } catch (failure) {
      // Earlier grades stay as they were. After a failed first load there are none, so just the
      // first stage is open.
      console.warn('grades of the stages', failure)
    }
  }

  const answer = useAnswer<Stage[]>(async () => {
    // The designer gets two made-up stages and sends no request.
    if (isDesigned) return [1, 2].map((number) => ({ id: String(number), name: `阶段${number}` }))
    // Not awaited, so slow or failing grades don't hold up the stages; loadGrades catches the
    // failure of its request itself.
    void loadGrades()
    const criteria = pageCriteria(criteriaOf(settings.dataObjectConfig?.customFileterConfig))
    const { gradeObjectCode, stageNameFieldItem } = config
    try {
      const rows = await ask(config.interfaceInfo, merged(criteriaValues(criteria, context())))
      return rows.map((row) => ({
        id: String(row[`${gradeObjectCode}-id`] ?? randomId()),
        name: String(row[`${gradeObjectCode}-${stageNameFieldItem.code}`] ?? ''),
      }))
    } catch (failure) {
      handleFailure(failure)
      // Thrown again so that useAnswer gets the failure instead of an undefined list.
      throw failure
    }
  })

  /** A stage opens with a grade of its own, or once the one before it has been passed. */
  function isOpen(at: number): boolean {
    // A grade of 0 counts like none. With stages a, b, c and a grade of 80 for a alone, a and b
    // are open, and c stays closed because neither b nor c has one.
    const gradeOf = (index: number) => grades.value[answer.data.value?.[index]?.id ?? '']
    return !isLearnt.value || at === 0 || Boolean(gradeOf(at) || gradeOf(at - 1))
  }
  return { ...answer, isOpen }
}
