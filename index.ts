import {registerRootComponent} from 'expo'
import App from '@/view/shell/App'

registerRootComponent(App)
