/*
 * Registers the pages of learning packages: the student's list, the director's list, detail and
 * learners, and the editor with the pages around it. Every component is a dynamic import, so a
 * page's code is fetched when it is needed. Some loaders are wrapped in `withBlockTexts` and
 * others are handed over bare.
 */
import type { AreaRoute } from '@/contracts/route'
import { withBlockTexts } from '../shared/withBlockTexts'

/**
 * Names follow no single pattern and can't be derived from the path: some are in kebab case,
 * others in camel case. Whoever navigates by name needs the exact spelling.
 */
export const routes: AreaRoute[] = [
  {
    path: '/center/student/learning-package',
    name: 'student-learning-package',
    meta: { title: 'mrl.centre.packages', keepAlive: true },
    component: withBlockTexts(() => import('./StudentLearningPackage.vue')),
  },
  {
    path: '/center/director/learning-package-detail',
    name: 'directorLearningPackageDetail',
    meta: { title: 'mrl.centre.package', keepAlive: true },
    component: withBlockTexts(() => import('./LearningPackageDetail.vue')),
  },
  {
    path: '/center/director/learning-package-learners',
    name: 'learning-package-learners',
    meta: { title: 'mrl.ta.is.also.learning', keepAlive: true },
    // Loaded without `withBlockTexts`, unlike the list and the detail.
    component: () => import('./LearningPackageLearners.vue'),
  },
  {
    path: '/center/director/learning-package-list',
    name: 'directorLearningPackageList',
    meta: { title: 'mrl.director.packages', keepAlive: true },
    component: withBlockTexts(() => import('./LearningPackageList.vue')),
  },
  {
    path: '/center/director/send-learning-package',
    name: 'directorSendLearningPackage',
    meta: { title: 'mrl.director.newPackage', keepAlive: true },
    component: withBlockTexts(() => import('./editor/SendLearningPackage.vue')),
  },
  {
    path: '/center/director/publish-learning-package',
    name: 'directorLearningPackagePublish',
    meta: { title: 'mrl.common.property.operation.101' },
    // This route sets no `keepAlive`, while the editor it belongs to does.
    component: () => import('./editor/PublishLearningPackage.vue'),
  },
  {
    path: '/center/director/learning-package-content',
    name: 'directorLearningPackageContent',
    meta: { title: 'mrl.subject.110621', keepAlive: true },
    component: () => import('./editor/LearningPackageContent.vue'),
  },
  {
    path: '/center/director/learning-package-add-course',
    name: 'directorLearningPackageAddCourse',
    meta: { title: 'mrl.common.property.add.class' },
    component: () => import('./editor/LearningPackageAddCourse.vue'),
  },
  {
    path: '/center/director/learning-package-add-work',
    name: 'directorLearningPackageAddWork',
    meta: { title: 'mrl.subject.110619' },
    component: () => import('./editor/LearningPackageAddWork.vue'),
  },
  {
    path: '/center/director/learning-package-selected-members',
    name: 'directorLearningPackageMembers',
    meta: { title: 'mrl.102313' },
    // What is being edited lives in the store, not in the address, so this path alone carries no
    // package.
    component: () => import('./editor/LearningPackageSelectedMembers.vue'),
  },
]
