export { TreeChart as chart } from 'echarts/charts'
