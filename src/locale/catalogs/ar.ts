// Written by `npm run texts`.
import {messages as components} from './components/ar.po'
import {messages as core} from './core/ar.po'
import {messages as screensGallery} from './screens/Gallery/ar.po'
import {messages as screensHome} from './screens/Home/ar.po'
import {messages as screensToday} from './screens/Today/ar.po'
import {messages as shell} from './shell/ar.po'

export const messages = {
  ...components,
  ...core,
  ...screensGallery,
  ...screensHome,
  ...screensToday,
  ...shell,
}
