import {useNavigation} from '@react-navigation/native'
import {useEffect, useEffectEvent} from 'react'
import {View} from 'react-native'
import {atoms as a} from '@/components/theme'
import type {ScreenNavigation, ScreenProps} from '@/state/shell/navigation/params'
import {isPlusSheetOpen, openSheetPage} from '@/state/shell/plus-sheet/plus-store'

/** A link to what the assistant did opens that in its sheet, over the screen where one was. */
export function VornActivityRedirect({route}: ScreenProps<'VornActivity'>) {
  const navigation = useNavigation<ScreenNavigation>()
  const lead = useEffectEvent(() => {
    const projectId = route.params?.projectId
    if (navigation.canGoBack()) navigation.goBack()
    // The link has closed what it could: somebody keeps on writing there.
    if (isPlusSheetOpen()) return
    openSheetPage(projectId ? {name: 'vorn', projectId} : {name: 'vorn'})
  })
  useEffect(() => lead(), [])
  return <View style={a.flex_1} />
}
