import { onScopeDispose, ref, type Ref } from 'vue'

const CHANGES = ['play', 'pause', 'ended', 'emptied']

/** Whether a film plays in the page. These events don't bubble, but are heard on their way down. */
export function useFilmOn(): { isFilmOn: Ref<boolean>; look: () => void } {
  const isFilmOn = ref(false)
  const look = () =>
    void (isFilmOn.value = [...document.querySelectorAll('video')].some(
      (film) => !film.paused && !film.ended && film.offsetParent,
    ))
  for (const name of CHANGES) document.addEventListener(name, look, true)
  onScopeDispose(() => {
    for (const name of CHANGES) document.removeEventListener(name, look, true)
  })
  look()
  return { isFilmOn, look }
}
