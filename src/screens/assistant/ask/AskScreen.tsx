import {useLingui} from '@lingui/react/macro'
import {useIsFocused, useNavigation} from '@react-navigation/native'
import {View} from 'react-native'
import {useCardConfirm} from '@/components/assistant/thread/useCardConfirm'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {EditBig_Stroke2_Corner0_Rounded as Compose} from '@/components/icons/EditBig'
import {Image_Stroke2_Corner0_Rounded as Picture} from '@/components/icons/Image'
import * as Layout from '@/components/Layout'
import {Error as LoadError} from '@/components/List/Error'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useEnableKeyboardControllerScreen} from '@/platform/keyboard/controller'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {focusAskInput, setAskDrawer, setAskListening} from '@/state/assistant/ask/composer'
import {beginAction, beginRide} from '@/state/home/explore/begin'
import {useSession} from '@/state/session'
import type {ScreenNavigation, ScreenProps} from '@/state/shell/navigation/params'
import {AskField} from './AskField'
import {Fade, HeadButton, Lifted} from './frame'
import {AskHome} from './home/AskHome'
import type {Offer} from './home/offers'
import {AskRecent} from './recent/AskRecent'
import {AskThread} from './thread/AskThread'
import type {EntryActions} from './thread/EntryRow'
import {useAskTalk} from './useAskTalk'
import {usePhotoWays} from './usePhotoWays'
import {AskVoice} from './voice/AskVoice'

export function AskScreen(props: ScreenProps<'AskMirvak'>) {
  const {currentAccount} = useSession()
  // Another account finds nothing of this one's.
  return currentAccount && <Room key={currentAccount.did} {...props} />
}

function Room(props: ScreenProps<'AskMirvak'>) {
  const {t} = useLingui()
  const {bg} = useTheme().atoms
  const navigation = useNavigation<ScreenNavigation>()
  const isStill = !useIsFocused()
  useEnableKeyboardControllerScreen(true)
  const {talk, role, state, streaming, isBusy} = useAskTalk(props)
  const {thread, title, loading, work, chatId, isInSetup} = state
  const photos = usePhotoWays(talk, role)

  const startOver = () => {
    talk.startChat()
    focusAskInput()
  }
  const stop = () => {
    // What was cut short is not read aloud.
    setAskListening(null)
    talk.stop()
  }
  const asked = thread.findLast(entry => entry.role === 'user')
  const actions: EntryActions = {
    startOver,
    again: talk.again,
    // There are no words to search for pictures with.
    search: asked?.images
      ? undefined
      : () => navigation.navigate('MirvakSearchResults', {q: asked?.text ?? ''}),
    choose: choice => void talk.sendSetup(choice),
    photos: photos.setupPhotos,
    openListing: productId => navigation.navigate('EditProduct', {productId}),
    confirm: useCardConfirm(),
  }
  const take = ({text, act}: Offer) => {
    if (act.kind === 'sell' || act.kind === 'setup') {
      talk.startSetup()
      focusAskInput()
    } else if (act.kind === 'photo') photos.forListing()
    else if (act.kind === 'list') navigation.navigate('EditProduct', {productId: 'new'})
    else if (act.kind === 'ride' && beginAction.isFilled()) beginRide(act.to)
    else talk.send('words' in act ? act.words : text, {isOffered: true})
  }
  const isHome = !thread.length && !streaming && !work && !loading
  return (
    <Layout.Screen testID="askScreen" style={[bg, a.flex_1]}>
      <Layout.Header.Outer noBottomBorder>
        <HeadButton
          icon={Clock}
          label={t`Conversations`}
          onPress={() => {
            dismissKeyboard()
            setAskDrawer(true)
          }}
        />
        <View style={a.flex_1}>
          <Text numberOfLines={1} style={[a.text_md, a.font_semi_bold, a.text_center]}>
            {title}
          </Text>
        </View>
        {isHome ? (
          <Layout.Header.Slot />
        ) : (
          <HeadButton icon={Compose} label={t`New conversation`} onPress={startOver} />
        )}
      </Layout.Header.Outer>
      <Lifted>
        {loading?.hasFailed && !thread.length ? (
          <View style={[a.flex_1, a.justify_center]}>
            <LoadError
              title={t`This conversation could not be opened`}
              onRetry={() => void talk.loadChat(loading.id, loading.title, loading.about)}
            />
          </View>
        ) : loading ? (
          <View style={[a.flex_1, a.align_center, a.justify_center]}>
            <Loader size="xl" />
          </View>
        ) : isHome ? (
          <AskHome role={role} isStill={isStill} onOffer={take} />
        ) : (
          <AskThread
            // A list that was made for one conversation begins anew with the next.
            key={state.number}
            state={state}
            words={talk.answer.words}
            isAnswering={streaming}
            isStill={isStill}
            actions={actions}
          />
        )}
        <View style={a.px_md}>
          <Fade />
          <AskField
            placeholder={isInSetup ? t`Tell me about your shop` : t`Ask for anything`}
            onStop={streaming || work?.canStop ? stop : undefined}
            leading={
              <HeadButton
                icon={Picture}
                label={t`Add photos`}
                isDisabled={isBusy}
                onPress={() => (isInSetup ? photos.setupPhotos('gallery') : photos.forListing())}
              />
            }
            trailing={<AskVoice talk={talk} isStill={isStill} />}
          />
        </View>
      </Lifted>
      <AskRecent talk={talk} currentId={chatId} />
    </Layout.Screen>
  )
}
