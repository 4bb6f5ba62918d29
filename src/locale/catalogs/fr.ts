// Written by `npm run texts`.
import {messages as components} from './components/fr.po'
import {messages as core} from './core/fr.po'
import {messages as shell} from './shell/fr.po'

export const messages = {...components, ...core, ...shell}
