// Written by `npm run texts`.
import {messages as components} from './components/ar.po'
import {messages as core} from './core/ar.po'
import {messages as shell} from './shell/ar.po'

export const messages = {...components, ...core, ...shell}
