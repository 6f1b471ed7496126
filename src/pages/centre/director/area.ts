/*
 * Ties the addresses of the supervisor's task, team and report pages to their components. Each
 * component is given as a function, so its code is loaded when the page is first needed. Task
 * lists, the team list, the learning situation and the report list are marked `keepAlive`; the
 * detail pages, the reminder and the finish status are not. The walks spell out some of these
 * paths as text, so a renamed path has to be changed there too.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/center/director/task-list',
    name: 'directorTaskList',
    meta: { title: 'mrl.director.tasks', keepAlive: true },
    component: () => import('./tasks/DirectorTaskList.vue'),
  },
  {
    path: '/center/director/personal-task-list/:memberId',
    name: 'directorPersonalTaskList',
    meta: { title: 'mrl.director.tasks', keepAlive: true },
    // The member is part of the path here, whereas the detail page below has no parameter in its
    // path.
    component: () => import('./tasks/PersonalTaskList.vue'),
  },
  {
    path: '/center/director/personal-task-detail',
    name: 'directorPersonalTaskDetail',
    meta: { title: 'mrl.director.detail' },
    component: () => import('./tasks/PersonalTaskDetail.vue'),
  },
  {
    path: '/center/director/team-list',
    name: 'directorTeamList',
    meta: { title: 'mrl.account.110501', keepAlive: true },
    component: () => import('./team/DirectorTeamList.vue'),
  },
  {
    path: '/center/director/learning-general-situation',
    name: 'directorLearningGeneralSituation',
    meta: { title: 'mrl.director.situation', keepAlive: true },
    component: () => import('./team/LearningGeneralSituation.vue'),
  },
  {
    path: '/center/director/study-reminder',
    name: 'directorStudyReminder',
    meta: { title: 'mrl.common.property.operation.56' },
    component: () => import('./team/StudyReminder.vue'),
  },
  {
    path: '/center/director/student-finish-status',
    name: 'student-finish-status',
    meta: { title: 'mrl.102358' },
    component: () => import('./team/StudentFinishStatus.vue'),
  },
  {
    path: '/center/director/test-report-list/:id',
    name: 'testReportList',
    meta: { title: 'mrl.426524201743159296', keepAlive: true },
    component: () => import('./reports/TestReportList.vue'),
  },
  {
    path: '/center/director/test-report',
    name: 'testReportPage',
    meta: { title: 'mrl.director.report' },
    component: () => import('./reports/TestReportPage.vue'),
  },
]
