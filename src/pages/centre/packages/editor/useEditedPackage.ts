import { onMounted } from 'vue'
import { goBack } from '@/common/navigation/navigation'
import { useLearningPackageStore } from './learningPackage.store'

/** For the pages over the editor. Opened without it, by a link or after the app was loaded anew, they have nothing to work on and lead back. */
export function useEditedPackage() {
  const store = useLearningPackageStore()
  onMounted(() => store.about || void goBack())
  return store
}
