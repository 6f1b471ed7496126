import { signOn } from '../pages/auth'
import { start } from '../shared/start'

// For whoever sets a messenger up: shows with what it opens the page.
alert(`参数：${location.href}`)
alert(`浏览器信息${JSON.stringify(navigator.userAgent)}`)
start(signOn)
