import { defineStore } from 'pinia'
import '@/common/stores/pinia'

/** Who leads the class that is open, by member ids: comments mark their words. */
export const useTrainStore = defineStore('train', {
  state: () => ({
    /** Its lecturers. */ teacherList: [] as string[],
    /** Its class teachers. */ banzhurenList: [] as string[],
  }),
})
