/** Node of a coach project: a document's parts, with the stretch that each one covers. */
export interface CoachMapNode {
  id: string
  parentId?: string
  name: string
  levelType?: number
  order?: number
  newBeginTime?: number | string
  newEndTime?: number | string
}

declare module '@/common/dispatch' {
  interface Actions {
    /** True when a tutor belongs to the object: 2 course, 3 training class, 4 exam. `clearAiMarker` when the page that asked goes. */
    getAiMarker: (kind: 2 | 3 | 4, id: string) => Promise<boolean>
    clearAiMarker: () => Promise<void>
    /** Those of the applications (codes joined with ",") that the member may use. */
    getAIAppsValid: (query: { apps: string }) => Promise<{ result: string[] }>

    /** The practice behind a course's document guide: its projects, the map of one, the guidance (HTML) at a node. */
    getCoachProjectIdApi: (guide: {
      businessId: string
      subBusinessId: string
      businessType: 5
    }) => Promise<{ id: string }[]>
    getCoachMapList: (projectId: string) => Promise<CoachMapNode[]>
    getCoachProjectGuidance: (nodeId: string) => Promise<{ content: string }>
    /** A project of the coach; other ids are refused, or have no name. */
    getCoachInfo: (params: { projectId: string }) => Promise<{ name?: string } | null>
  }
}
