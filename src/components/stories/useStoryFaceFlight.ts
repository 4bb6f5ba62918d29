/*
 * Ties a face on screen to the story viewer. The hook registers the face's ref under its account,
 * so that a closing picture can land there, and gives `open`, which takes the best picture at hand
 * and tries a flight; without one it pushes the viewer directly.
 */
import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import {useEffect, useRef} from 'react'
import {type HostInstance, useWindowDimensions} from 'react-native'
import {useA11y} from '@/state/device/a11y'
import {isPhotoFlying} from '@/state/posts/handoffs/photo-flight'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {firstToShow, pictureKeyOf} from '@/state/stories/opening'
import {authorStoriesOptions, storyMediaUrlOptions} from '@/state/stories/queries/stories'
import {openStoryWithFlight, registerStoryFace} from './flight'

/** The picture with which somebody's stories open, as far as it is known. */
function knownPicture(queryClient: QueryClient, did: string): string | undefined {
  // Reads the cache and never fetches; a miss at any step gives undefined, and the caller falls
  // back to its thumbnail.
  const {stories = []} = queryClient.getQueryData(authorStoriesOptions(did).queryKey) ?? {}
  const story = stories[firstToShow(stories)]
  const key = story && pictureKeyOf(story)
  return key ? queryClient.getQueryData(storyMediaUrlOptions(key).queryKey) : undefined
}

/** A face that grows into the story viewer. */
export function useStoryFaceFlight(authorDid?: string, thumbUrl?: string, avatarUrl?: string) {
  const faceRef = useRef<HostInstance>(null)
  const navigation = useNavigationDeduped()
  const queryClient = useQueryClient()
  const screen = useWindowDimensions()
  const {reduceMotionEnabled} = useA11y()

  useEffect(() => (authorDid ? registerStoryFace(authorDid, faceRef) : undefined), [authorDid])

  const open = () => {
    if (!authorDid || isPhotoFlying()) return
    // They come while the face flies.
    void queryClient.prefetchQuery(authorStoriesOptions(authorDid))
    const picture = knownPicture(queryClient, authorDid) ?? thumbUrl
    // The call stands last because it starts the flight: reduced motion, or a picture that is
    // merely the avatar, must stop it first. Once it returns true, `go` opens the viewer, and a
    // push here too would be a second one.
    const flies =
      !reduceMotionEnabled &&
      picture !== avatarUrl &&
      openStoryWithFlight({
        did: authorDid,
        node: faceRef,
        picture,
        screen,
        go: () => navigation.push('StoryViewer', {authorDid, fromTray: true}),
      })
    if (!flies) navigation.push('StoryViewer', {authorDid})
  }
  return {faceRef, open}
}
