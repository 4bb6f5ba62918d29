import {AppState} from 'react-native'
import {createStore} from '@/base/store'

export const source = createStore<string>(AppState.currentState ?? 'active')

AppState.addEventListener('change', state => source.set(state))
