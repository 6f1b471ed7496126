// What the benchmark compares with: the framework and one button, nothing else.
import 'vant/es/style/base.css'
import 'vant/es/button/index.css'
import { Button } from 'vant/es/button'
import { createApp, h } from 'vue'

createApp({ render: () => h(Button, { type: 'primary' }, () => 'OK') }).mount('#app')
