export { GaugeChart as chart } from 'echarts/charts'
