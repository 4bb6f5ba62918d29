/*
 * Shows the title of the route it was opened under and, below it, the line that aboutOf finds for
 * that route, so one component can serve many names. Both texts are message descriptors and become
 * words at render, through `t`. Readers without a session also get a button that switches on the
 * logged-out view by a flag, with no route pushed. The back button depends on where the page
 * stands in its stack.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useLandingReady} from '@/components/island/landing/target'
import * as Layout from '@/components/Layout'
import {AskMirvakStill} from '@/components/star/drawing'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {useSession} from '@/state/session'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {type RouteName, routeOf} from '@/state/shell/routes/table'
import {aboutOf} from './about'

/** A page in place of a room that has no tab for its reader, and at addresses that lead nowhere. */
export function ComingScreen({route, navigation}: ScreenProps<RouteName>) {
  const {t} = useLingui()
  const {hasSession} = useSession()
  const {setShowLoggedOut} = useLoggedOutViewControls()
  const {atoms} = useTheme()
  // An island that opens this page does not wait for more.
  useLandingReady((route.params as {islandLanding?: string} | undefined)?.islandLanding, true)
  // The keys are compared, not the names, because one name may stand in a stack twice with
  // different keys. The first page has nothing below it in this stack, so it gets no header.
  const isFirst = navigation.getState().routes[0]?.key === route.key
  return (
    <Layout.Screen testID={`coming-${route.name}`} style={atoms.bg}>
      {!isFirst && (
        <Layout.Header.Outer noBottomBorder>
          <Layout.Header.BackButton />
        </Layout.Header.Outer>
      )}
      <View style={[a.flex_1, a.align_center, a.justify_center, a.gap_md, a.px_2xl]}>
        <AskMirvakStill size={72} />
        <Text accessibilityRole="header" style={[a.text_3xl, a.font_bold, a.text_center, a.pt_md]}>
          {t(routeOf(route.name)!.title)}
        </Text>
        <Text style={[a.text_md, a.leading_snug, a.text_center, atoms.text_contrast_medium]}>
          {t(aboutOf(route.name))}
        </Text>
        {!hasSession && (
          <Button
            testID="comingSignIn"
            label={t`Sign in`}
            size="large"
            color="primary"
            onPress={() => setShowLoggedOut(true)}
            style={a.mt_lg}
          >
            <ButtonText>{t`Sign in`}</ButtonText>
          </Button>
        )}
      </View>
    </Layout.Screen>
  )
}
