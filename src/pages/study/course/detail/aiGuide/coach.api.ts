/*
 * Asks the exam service for coach projects, for the map nodes of one project and for the guidance
 * on one node.
 */
import { idPath, servicePath } from '@/common/api/paths'
import type { Actions } from '@/common/dispatch'
import { http } from '@/common/request/http'
import type { CoachMapNode } from '@/contracts/ai'

const byId = (path: string, id: string) => servicePath(`exam/coach-project/front/${path}/${idPath(id)}`)

/** A company without the coach has none. */
export const getCoachProjectIdApi: Actions['getCoachProjectIdApi'] = async (params) =>
  (await http.get<{ id: string }[] | null>(servicePath('exam/coach-project/front/project-list'), { params })) ?? []
/**
 * A null answer becomes an empty list, so callers can loop over it without a check.
 */
export const getCoachMapList: Actions['getCoachMapList'] = async (projectId) =>
  (await http.get<CoachMapNode[] | null>(byId('project-detail', projectId))) ?? []
/**
 * No fallback here: the caller gets the answer as it comes.
 */
export const getCoachProjectGuidance: Actions['getCoachProjectGuidance'] = (nodeId) =>
  http.get(byId('paragraph-guidance', nodeId))
