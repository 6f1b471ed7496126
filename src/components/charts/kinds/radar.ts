export { RadarChart as chart } from 'echarts/charts'
