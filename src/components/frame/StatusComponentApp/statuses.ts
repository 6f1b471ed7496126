import './ownTexts'

interface Status {
  /** None: a spinner. */
  image?: string
  text: string
  /** Stands in for a picture that can't be loaded: without a network few can. */
  icon: string
}

const picture = (name: string) => `/engine/images/${name}.png`

export const statuses: Record<string, Status> = {
  loading: { text: 'mrl.1065570', icon: 'clock' },
  stillLoading: { text: 'mrl.status.stillLoading', icon: 'clock' },
  notDatas: { image: picture('empty'), text: 'mrl.113470', icon: 'folder' },
  loadError: { image: picture('empty'), text: 'mrl.1065568', icon: 'warning' },
  noPower: { image: picture('no-permission'), text: 'mrl.442849515859480576', icon: 'lock' },
  noResources: { image: picture('no-resource'), text: 'mrl.1065576', icon: 'folder' },
  notWifi: { image: picture('no-wifi'), text: 'mrl.1065577', icon: 'wifi-off' },
  404: { image: picture('404'), text: 'mrl.1065835', icon: 'question' },
  noService: { image: picture('no-service'), text: 'mrl.523006642544054272', icon: 'warning' },
}
// Some lists report a failed request under this name; the member must not read "no data" then.
statuses.loadErorr = statuses.loadError!

export const statusOf = (key: string | number): Status => statuses[key] ?? statuses.notDatas!
