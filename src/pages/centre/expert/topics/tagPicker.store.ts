import { defineStore } from 'pinia'

/** What the picker of topics and the search page over it tell each other; their choice stands in the store `ask`. */
export const useTagPickerStore = defineStore('tagPicker', {
  state: () => ({
    /** The picker stands behind the search page, which shares its choice. */
    isOpen: false,
    isSaved: false,
  }),
})
