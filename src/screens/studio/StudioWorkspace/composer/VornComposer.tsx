/*
 * Puts the question field together with the photos that go with a message. Words and photos belong
 * to the caller, and only the stage of an upload is held here. The function that adds a photo is
 * given the setter of that stage; while a stage is set, the progress bar shows, the field counts
 * as busy and both photo buttons are disabled. Removing a photo goes through the caller's
 * callback, whereas adding one hands nothing to it here.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {useState} from 'react'
import {Pressable, ScrollView, StyleSheet, View} from 'react-native'
import {createOnce} from '@/base/once'
import {RADIUS, TYPE, themeColors, VORN} from '@/components/assistant/tokens'
import {Image_Stroke2_Corner0_Rounded as Picture} from '@/components/icons/Image'
import {useReading} from '@/components/kit/reading'
import {RemoveMark} from '@/components/media/RemoveMark'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {MAX_ATTACHMENTS} from '@/lib/assistant/limits'
import type {UploadStage} from '@/lib/studio/api/upload-chat-photo'
import {useIsPicking} from '@/platform/picking'
import {HeadButton} from '@/screens/assistant/ask/frame'
import {QuestionField} from '@/screens/assistant/ask/QuestionField'
import {addChatPhoto} from '@/state/studio/chat/photo'
import {IndeterminateBar} from './IndeterminateBar'

interface Props {
  words: string
  onType: (words: string) => void
  /**
   * With at least one photo the field may be sent without words. The limit is checked when another
   * is to be added, not when the list comes in.
   */
  images: readonly string[]
  onImagesChange: (images: string[]) => void
  onSend: () => void
  /** Ends the answer that is coming; there is none without it. */
  onStop?: () => void
  /**
   * The field is held busy for longer than this says: also while a picture is being picked and
   * while a photo is prepared or sent.
   */
  isBusy: boolean
  focusAt?: number
}

/** Where the studio's assistant is written to. */
export function VornComposer({images, onImagesChange, isBusy, ...field}: Props) {
  const {t} = useLingui()
  const {row, rtl} = useReading()
  const colors = themeColors(useTheme())
  const [stage, setStage] = useState<UploadStage>()
  const isPicking = useIsPicking()
  // Kept in state so that all renders share one wrapper; one made anew with each render could not
  // know of a call that is still under way.
  const [once] = useState(() => createOnce((act: () => Promise<void>) => act()))

  const attach = async () => {
    if (!(await addChatPhoto(setStage))) {
      Toast.show(t`The photo could not be sent.`, {type: 'error'})
    }
    // Reached after a success as well as after a false result; a stage left standing would keep
    // the bar on screen and the photo buttons disabled.
    setStage(undefined)
  }
  const pickImage = () => {
    // The limit is tested before anything is picked, so no photo is chosen or sent in vain. One
    // below the limit still goes through, and at the limit only the message is shown.
    if (images.length < MAX_ATTACHMENTS) return void once(attach)
    // The translation macro names the placeholder after this variable, so a new name here would
    // change the message that the translations are looked up by.
    const most = MAX_ATTACHMENTS
    Toast.show(t`${most} photos at most go with one message.`)
  }
  return (
    <View style={a.gap_sm}>
      {images.length > 0 && (
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={[row, a.gap_sm, a.flex_grow]}
        >
          {images.map((image, at) => (
            <Thumbnail
              key={image}
              image={image}
              onRemove={() => onImagesChange(images.filter((_, other) => other !== at))}
            />
          ))}
          <ToolButton icon="+" label={t`Photo`} disabled={!!stage} onPress={pickImage} />
        </ScrollView>
      )}
      {stage && (
        <View accessibilityLiveRegion="polite" style={a.gap_xs}>
          <IndeterminateBar track={colors.elevated} fill={VORN.accent} reverse={rtl} />
          <Text style={[TYPE.micro, {color: colors.subtle}]}>
            {stage === 'processing' ? t`Preparing the photo…` : t`Sending the photo…`}
          </Text>
        </View>
      )}
      <QuestionField
        {...field}
        id="vorn"
        placeholder={t`Ask about your shop`}
        isBusy={isBusy || isPicking || !!stage}
        canSendEmpty={images.length > 0}
        leading={
          <HeadButton
            icon={Picture}
            label={t`Add a photo`}
            isDisabled={!!stage}
            onPress={pickImage}
          />
        }
      />
    </View>
  )
}

interface ThumbnailProps {
  /**
   * Serves as the source of the picture and, in the row above, as the key of its thumbnail.
   */
  image: string
  /**
   * The row binds this to a place in the list, not to the picture itself, so one press takes out
   * one entry.
   */
  onRemove: () => void
}

function Thumbnail({image, onRemove}: ThumbnailProps) {
  const {t} = useLingui()
  const colors = themeColors(useTheme())
  return (
    <View>
      <Image
        accessibilityIgnoresInvertColors
        source={image}
        contentFit="cover"
        style={[styles.thumb, {backgroundColor: colors.elevated}]}
      />
      <RemoveMark
        label={t`Remove the photo`}
        hint={t`It won’t go with your message`}
        onPress={onRemove}
      />
    </View>
  )
}

interface ToolProps {
  /**
   * Drawn as text, so it is a character and not an icon component.
   */
  icon: string
  label: string
  disabled?: boolean
  onPress: () => void
}

/**
 * The composer places it after the last thumbnail, so it appears only once a photo is there; the
 * first photo is added with the button inside the field. Both lead to the same function and so to
 * the same limit.
 */
export function ToolButton({icon, label, disabled = false, onPress}: ToolProps) {
  const colors = themeColors(useTheme())
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      style={({pressed}) => [
        styles.tool,
        {backgroundColor: pressed ? colors.elevated : colors.surface},
        disabled && {opacity: 0.4},
      ]}
    >
      <Text style={{fontSize: 20, lineHeight: 24, color: colors.text}}>{icon}</Text>
      <Text style={[TYPE.micro, {color: colors.subtle}]}>{label}</Text>
    </Pressable>
  )
}

/**
 * The tool repeats the size and radius of a thumbnail so that it fits the row like one more photo;
 * a change to one belongs in the other too.
 */
const styles = StyleSheet.create({
  thumb: {width: 80, height: 80, borderRadius: RADIUS.sm},
  tool: {
    width: 80,
    height: 80,
    borderRadius: RADIUS.sm,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
  },
})
