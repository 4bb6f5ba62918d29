/*
 * Checks that going back moves through the onboarding questions only while their screen is the one
 * in front. A small stack holds a real Page and an empty screen that can cover it, and the shared
 * answers tell which question is shown. The order of the calls is the test: back while covered,
 * uncover, then back again.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {NavigationContainer} from '@react-navigation/native'
import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {act, render, screen} from '@testing-library/react'
import {test} from 'vitest'
import {preview} from '@/platform/preview'
import {answer, STEPS, useAnswers} from '@/state/business/seller-onboarding/progress'
import {navigationRef, push} from '@/state/shell/navigation/ref'
import {Page} from './Page'

// I18nProvider renders nothing until a locale is active, so this comes before the first render.
i18n.loadAndActivate({locale: 'en', messages: {}})

const Stack = createNativeStackNavigator()

/**
 * The title carries the step number, which lets the test read the shared step off the screen.
 * onNext is there because Page requires it; the test does not press the button.
 */
function Question() {
  const {step} = useAnswers()
  return (
    <Page step={step} before={STEPS.what} title={`Question ${step}`} onNext={async () => step}>
      {null}
    </Page>
  )
}
const News = () => null

test('the back button steps back through the questions only while they are in front', () => {
  // The step is set before rendering, so the first question on the screen is number 3.
  answer({step: STEPS.items})
  render(
    <I18nProvider i18n={i18n}>
      <NavigationContainer ref={navigationRef} documentTitle={{enabled: false}}>
        <Stack.Navigator screenOptions={{headerShown: false}}>
          <Stack.Screen name="SellerOnboardingV2" component={Question} />
          <Stack.Screen name="Notifications" component={News} />
        </Stack.Navigator>
      </NavigationContainer>
    </I18nProvider>,
  )
  // void keeps the callback from returning a value that act could take for a promise to wait on.
  const back = () => act(() => void preview.back())
  act(() => push('Notifications'))
  back()
  // getByText throws when nothing matches, so it is the assertion: the step must still be 3 after
  // going back from the covering screen.
  screen.getByText('Question 3')
  act(() => navigationRef.goBack())
  back()
  // With the questions in front again, the same call leads to the step given as before, which is
  // 1.
  screen.getByText('Question 1')
})
