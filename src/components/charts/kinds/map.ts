export { MapChart as chart } from 'echarts/charts'
