import {Suspense} from 'react'
import {late} from '@/components/late'
import {IS_GAMES_APP, IS_NATIVE} from '@/env'
import {IS_MIRVAK_V1} from '@/env/scope'
import {MirvakV1Navigator} from './navigators/MirvakV1Navigator'

const Games = late(() => import('./navigators/GamesNavigator'), 'GamesNavigator')
const Tabs = late(() => import('./navigators/TabsNavigator'), 'TabsNavigator')
const Flat = late(() => import('./navigators/FlatNavigator'), 'FlatNavigator')

const Older = IS_GAMES_APP ? Games : IS_NATIVE ? Tabs : Flat

const Awaited = () => (
  <Suspense>
    <Older />
  </Suspense>
)

/** The navigator of this edition. Only the main one is part of the first load. */
export const RootNavigator = IS_MIRVAK_V1 ? MirvakV1Navigator : Awaited
