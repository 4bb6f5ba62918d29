/*
 * Lays out a pane: pills for its sibling screens on top, the active screen below, wrapped in the
 * providers for header actions and embedding. Picking a pill only reports its key through
 * onChoose; the pane itself comes from the parent, which has to pass a changed one back.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {
  type HeaderActionsSetter,
  HeaderActionsSetterProvider,
} from '@/components/forms/header-actions'
import {EmbeddedStudioProvider} from '@/components/studio/StudioScreen/StudioScreen'
import type {Lent} from '@/components/studio/tabbed-hub/lent'
import {SiblingPills} from '@/components/studio-kit/SiblingPills'
import {atoms as a} from '@/components/theme'
import {EmbeddedScreen} from './EmbeddedScreen'
import {type Pane, titleOf} from './rooms'

interface Props {
  pane: Pane
  onChoose: (key: string) => void
  /** What the screen has put on the header, and how it does that. */
  lent: Lent
  setter: HeaderActionsSetter
}

/** The screens of a room, of which one is shown. */
export function PaneView({pane, onChoose, lent, setter}: Props) {
  const {t} = useLingui()
  const {room, screens, activeRoute, routeParams} = pane
  // A single screen needs no pills, and the screen in front can suppress them by lending a title
  // or asking for hidden tabs.
  const hasChips = screens.length > 1 && !lent.title && !lent.hidesTabs
  // Pills are selected by key while the pane remembers a route, so the key is looked up; it is
  // undefined if no screen has that route.
  const chosen = screens.find(({route}) => route === activeRoute)?.key
  return (
    <View testID="pane" style={[a.flex_1, !!lent.bg && {backgroundColor: lent.bg}]}>
      {hasChips && (
        <SiblingPills
          testID="paneScreens"
          accessibilityLabel={t(titleOf(room))}
          items={screens.map(({key, route}) => ({key, label: t(titleOf(route))}))}
          selectedKey={chosen}
          onSelect={key => {
            // The one in front has nothing to leave.
            if (key !== chosen) onChoose(key)
          }}
        />
      )}
      <HeaderActionsSetterProvider value={setter}>
        <EmbeddedStudioProvider value={true}>
          <View style={a.flex_1}>
            <EmbeddedScreen key={activeRoute} route={activeRoute} routeParams={routeParams} />
          </View>
        </EmbeddedStudioProvider>
      </HeaderActionsSetterProvider>
    </View>
  )
}
