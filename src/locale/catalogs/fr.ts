// Written by `npm run texts`.
import {messages as components} from './components/fr.po'
import {messages as core} from './core/fr.po'
import {messages as screensGallery} from './screens/Gallery/fr.po'
import {messages as screensHome} from './screens/Home/fr.po'
import {messages as screensToday} from './screens/Today/fr.po'
import {messages as shell} from './shell/fr.po'

export const messages = {
  ...components,
  ...core,
  ...screensGallery,
  ...screensHome,
  ...screensToday,
  ...shell,
}
