/*
 * Fetches the learning packages and deletes one on request. A deletion runs from the confirmation
 * to the request, then to the toast and a fresh list; a refusal or a failed request ends it before
 * the toast.
 */
import { confirmBox, showFailure, toast } from '@/common/feedback/feedback'
import type { ListPage } from '@/common/format/paging'
import { t } from '@/common/i18n/i18n'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { deleteLearningPackageApi, learningPackageListApi } from '../../../engine/api/courseStudy.api'
import type { OwnPackage } from './learningPackages'

export const getOwnPackages: (paging: { page: number; pageSize: number }) => Promise<ListPage<OwnPackage>> =
  learningPackageListApi

/** Deletes a package that the supervisor has put together. `reload`: asks for their list again. */
export function useDeletion(reload: () => unknown) {
  // `drop` replaces the reload for a single deletion; where it is left out, `reload` runs.
  const { isSubmitting, submit: remove } = useSubmit(
    async ({ id }: OwnPackage, drop: () => unknown = reload): Promise<void> => {
      const isSure = await confirmBox({
        message: t('mrl.center.deletePackage'),
        confirmButtonText: t('mrl.105064'),
        danger: true,
      })
      if (!isSure) return
      try {
        await deleteLearningPackageApi(id)
      } catch (failure) {
        // Returns here so that neither the toast nor `drop` follows a failed request, and the
        // package stays listed.
        return showFailure(failure)
      }
      toast(t('mrl.common.property.110426'))
      await drop()
    },
  )
  return { isSubmitting, remove }
}
