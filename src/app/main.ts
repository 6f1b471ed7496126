import '@/common/styles/base.css'
import '@/common/styles/layers.css'
import 'virtual:icons.css'
import { hasContainer } from '@/common/platform/container'
import { setup } from './start'

// The container says when its plug-ins are ready; everywhere else nothing is to be waited for.
if (hasContainer()) document.addEventListener('deviceready', () => void setup(), { once: true })
else void setup()
