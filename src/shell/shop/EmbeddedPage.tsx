import {NavigationContext, useNavigation} from '@react-navigation/native'
import {type ComponentType, type ReactNode, Suspense, useMemo, useState} from 'react'
import type {ScrollViewProps} from 'react-native'
import {View} from 'react-native'
import {PageHead, PageHeadSpace} from '@/components/hub/PageHead'
import {ListScroller} from '@/components/List/List'
import {ScrollProvider} from '@/components/List/ScrollProvider'
import {useScrollBody} from '@/components/scroll-body/scroll'
import {EmbeddedStudioProvider} from '@/components/studio/StudioScreen/StudioScreen'
import {atoms as a} from '@/components/theme'

export type OpenScreen = (route: string, params?: object) => void

interface Props {
  name: string
  title: string
  /** Gives the screen; asked once. */
  loader: () => ComponentType | undefined
  footSpace: number
  onOpenScreen: OpenScreen
  /** Stands over the screen. */
  above?: ReactNode
}

/** A screen of the studio as a page of the hub. What it opens grows out of the island. */
export function EmbeddedPage({name, title, loader, footSpace, onOpenScreen, above}: Props) {
  const [Screen] = useState(loader)
  const {ScrollView, onBodyScroll} = useScrollBody()
  const outer = useNavigation()
  const navigation = useMemo(
    () => ({
      ...outer,
      navigate: onOpenScreen,
      push: onOpenScreen,
      isFocused: () => true,
      addListener: () => () => {},
    }),
    [outer, onOpenScreen],
  )
  return (
    <View testID={`hubPage-${name}`} style={a.flex_1}>
      <PageHeadSpace />
      {above}
      <View style={[a.flex_1, {paddingBottom: footSpace}]}>
        <NavigationContext.Provider value={navigation as never}>
          <EmbeddedStudioProvider value={true}>
            <ListScroller.Provider value={ScrollView as ComponentType<ScrollViewProps>}>
              <ScrollProvider onScroll={onBodyScroll}>
                <Suspense fallback={null}>{Screen && <Screen />}</Suspense>
              </ScrollProvider>
            </ListScroller.Provider>
          </EmbeddedStudioProvider>
        </NavigationContext.Provider>
      </View>
      <PageHead title={title} />
    </View>
  )
}
