/** A board that the member may see. */
export interface DashboardListItem {
  id: string
  dashboardName: string
  /** Its key: in addresses and requests. */
  dashboardIdR: string
}

/** What an administrator has set for a widget. */
export interface DashWidgetExtra {
  name?: string
  nameKey?: string
  /** Rows of a ranking. */
  count?: number
  /** What some widgets rank or chart by. */
  index?: number | string
  studyIndex?: number | string
  genseeIndex?: number | string
  /** "terminal-1" to "terminal-3": computer, app, mobile web. */
  terminal?: Record<string, unknown>
}
export interface DashWidgetItem {
  /** Unique on its board; some widgets show something else under some names. */
  name: string
  /** The widget's folder; without it the name tells. */
  widget?: string
  aliasKey?: string
  extraParam?: DashWidgetExtra
  /** Figures that come with the description. */
  data?: unknown
  moniType?: number | string
}
export interface WidgetProps {
  itemData: DashWidgetItem
}

export type Figure = number | string | null | undefined
/** Records of one field each: its name is the label. */
export type LabelValues = Record<string, Figure>[]

export interface ChartSeries {
  name?: string
  type: 'bar' | 'line' | 'scatter'
  data: unknown[]
  yAxisIndex?: 0 | 1
  itemStyle?: { color?: unknown }
  [field: string]: unknown
}
/** Names as they are, or in a record of the chart library. */
export type SentNames = string[] | { data?: string[] } | { data?: string[] }[]
/** A chart as the service has put it together. */
export interface ReadyChart {
  legend?: SentNames
  xAxis?: SentNames
  series?: ChartSeries | ChartSeries[]
}

export interface LoginRecord {
  province: string
  city?: string
  totalVisitors: number
}
export interface Terminals {
  pcVisitors?: number
  appVisitors?: number
  h5Visitors?: number
}
interface Total {
  total?: number
}
export interface Shares {
  download?: Total
  collection?: Total
  shareShare?: Total
}
type Named = { name: string; total: number }[]
type Figures = { name: string; value: number }[]
export type PopularItem = Record<string, Figure>

/** What the widgets of a board read, by the names of the service; a board has those of its widgets. */
export interface BoardSlices {
  areaLoginCase?: LoginRecord[]
  orgStudyAnalysis?: {
    orgName: string
    studyMemCnt: number
    studyTime: number
    timeAvg: number
    totalVisitors: number
  }[]
  onlineCount?: { count?: number; all?: number; appCount?: number }
  /** `day`: yyyymmdd. */
  loginActivityStatus?: { day?: number | string | null; month?: number | null; loginMenCnt: number; memAvg: number }[]
  crowdLoginInfo?: {
    sex?: { manLogTimes?: number; womanLogTimes?: number }[]
    entryTime?: { entryType: number; entryLogTimes: number }[]
    position?: { positionName: string; positionLogTimes: number }[]
  }
  studyTotal?: { studyTotal?: { studyMember?: number; studyTime?: number; studyTimeAvg?: number } }
  resourceConstruction?: Record<string, number>
  popularStudy?: PopularItem[]
  popularClasses?: PopularItem[]
  hotWords?: Word[]

  planOverview?: { planOverview?: { plannedClassCnt?: number; ratio?: number; unplannedClassCnt?: number } }
  planImplementation?: { orgName: string; projectCnt: number; ratio: number }[]
  classesAndMembers?: { startedClassNum?: number; todayStartedClassNum?: number; trainingMemberNum?: number }
  inProgressClasses?: { name: string; studentTotal: number; endTime: number }[]
  trainingOverview?: { trainingOverview?: { implementCnt?: number; classMemCnt?: number; classMemTime?: number } }
  organizeTraining?: { orgName: string; implementCnt: Figure; classMemTime: Figure }[]

  loginCase?: { monthMemberNum?: number; monthVisitors?: number; dayMemberNum?: number }
  monthlyLoginCase?: { total?: { monthMemberNum?: number; monthVisitors?: number }; dayMemberNum?: number }
  loginRate?: { activeRate?: string }
  loginFrequency?: ReadyChart
  preLoginRank?: { memberName: string; totalVisitors: number }[]
  loginNumber?: LabelValues
  loginToday?: { numberPeoples?: number; numberVisitors?: number }
  loginTodayVisits?: { pcVisits?: number; visitsSum?: number; appVisits?: number }
  entryDistribution?: { loginTerminal?: Terminals; loginNumber?: Record<string, number> }

  fansActivity?: Named
  train?: Figures
  exam?: Figures
  gensee?: Figures
  course?: Figures
  examCase?: ReadyChart
  trainCase?: ReadyChart
  courseStudyData?: {
    total?: { studyMember?: number; personTimes?: number; studyTime?: number; averageStudyTime?: number }
    /** Times in seconds. */
    table?: { name: string; studyTime?: number; averageStudyTime?: number; personTimes: number }[]
  }

  dashTextCoursse?: Total
  dashTextLearn?: Total
  dashColumnCourse?: LabelValues
  dashLineLearn?: { time: string; total: number }[]
  dashHot?: Word[]
  hotCategory?: Word[]
  dashRank?: Named
  /** Named for something else by the service: forms of courseware, bands of duration, grades. */
  dashCourseSatisfaction?: LabelValues
  dashLineCourse?: LabelValues
  dashColumnLearn?: LabelValues
  dashCourseTime?: LabelValues
  dashShare?: Shares
}

export interface Word {
  name?: string
  topicName?: string
  catName?: string
}

export interface Board {
  id: string
  dashboardName?: string
  /** yyyymm: the first month that counts. */
  startMonth: number | string
  widgets: DashWidgetItem[]
  slices: BoardSlices
}
