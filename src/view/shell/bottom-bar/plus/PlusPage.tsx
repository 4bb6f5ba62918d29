import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {type ComponentType, Suspense} from 'react'
import {View} from 'react-native'
import {Growth_Stroke2_Corner0_Rounded as Growth} from '@/components/icons/Growth'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {Sparkle_Stroke2_Corner0_Rounded as Sparkle} from '@/components/icons/Sparkle'
import {StorefrontIcon} from '@/components/icons/StorefrontIcon'
import {late} from '@/components/late'
import {SheetGroup, SheetHead, SheetRow, SheetScroll} from '@/components/MirvakSheet'
import {AskMirvakStill} from '@/components/star/drawing'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {PlusRoute} from '@/state/shell/plus-sheet/plus-store'

/** What every page of the plus sheet gets. */
export interface PlusPageProps {
  route: PlusRoute
  isTop: boolean
  back: () => void
  push: (route: PlusRoute) => void
  replace: (route: PlusRoute) => void
}

/** The page of each route by its name. One that is not listed opens a page that tells what it is for. */
const PAGES: {[Name in PlusRoute['name']]?: ComponentType<PlusPageProps>} = {
  root: RootPage,
  earn: late(() => import('@/screens/Guide/EarnPage'), 'EarnPage'),
  guide: late(() => import('@/screens/Guide/GuidePage'), 'GuidePage'),
  vorn: late(() => import('./assistant/VornPage'), 'VornPage'),
  'vorn-change': late(() => import('./assistant/VornChangePage'), 'VornChangePage'),
  'vorn-memory': late(() => import('./assistant/VornMemoryPage'), 'VornMemoryPage'),
  'vorn-remember': late(() => import('./assistant/VornRememberPage'), 'VornRememberPage'),
}

export function PlusPage(props: PlusPageProps) {
  const Page = PAGES[props.route.name] ?? ComingPage
  return (
    <Suspense>
      <Page {...props} />
    </Suspense>
  )
}

function RootPage({push}: PlusPageProps) {
  const {t} = useLingui()
  return (
    <SheetScroll>
      <SheetHead title={t`Your business`} />
      <SheetGroup>
        <SheetRow
          icon={StorefrontIcon}
          label={t`Projects`}
          onPress={() => push({name: 'projects'})}
        />
        <SheetRow icon={Growth} label={t`Earn`} onPress={() => push({name: 'earn'})} />
        <SheetRow icon={Plus} label={t`New project`} onPress={() => push({name: 'new-project'})} />
        <SheetRow
          icon={Sparkle}
          label={t`What the assistant does`}
          onPress={() => push({name: 'vorn'})}
        />
      </SheetGroup>
    </SheetScroll>
  )
}

const about: {[Name in PlusRoute['name']]?: [title: MessageDescriptor, what: MessageDescriptor]} = {
  projects: [
    msg`Projects`,
    msg`Your shop, your rooms, your kitchen: all that you run, in one place.`,
  ],
  project: [msg`Project`, msg`What it earns, what it needs, and the next thing to do.`],
  'new-project': [msg`New project`, msg`Say what you want to offer, and it is set up with you.`],
  'project-room': [msg`Room`, msg`Its pictures, its price and the nights when it is free.`],
}

function ComingPage({route}: PlusPageProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const [title, what] = about[route.name] ?? about.projects!
  const name = (route.name === 'project' && route.title) || t(title)
  return (
    <SheetScroll>
      <SheetHead title={name} />
      <View style={[a.align_center, a.gap_lg, a.px_2xl, a.py_2xl]}>
        <AskMirvakStill size={64} />
        <Text style={[a.text_md, a.leading_snug, a.text_center, atoms.text_contrast_medium]}>
          {t(what)}
        </Text>
      </View>
    </SheetScroll>
  )
}
