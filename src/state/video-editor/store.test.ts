/*
 * Drives the editor through its exported calls and reads back where the clips lie, which part of
 * their source they show, and how many steps can be undone. All tests share the one state of the
 * module, so each begins by opening an editor without a film. Places are compared in seconds,
 * while calls and windows use milliseconds. Films are laid end to end as they are added, and many
 * expected numbers follow from that.
 */
import {beforeEach, describe, expect, test} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {clipsOf, type EditorTextClip, type EditorTrackType} from '@/lib/video-editor/composition'
import {VOICE_OVER} from '@/lib/video-editor/sound-entries'
import * as editor from './store'

const film = {uri: 'file:///a.mp4', durationMs: 10_000, width: 1080, height: 1920}
const state = editor.getEditorState
const clips = (type: EditorTrackType = 'video') => clipsOf(state().composition.tracks, type)
/** Start and length of each clip, in seconds. */
const places = (type?: EditorTrackType) =>
  clips(type).map(clip => [clip.startMs / 1000, clip.durationMs / 1000])
const windows = () => clips().map(clip => [clip.trimStartMs, clip.trimEndMs])
const addFilm = (ms: number) => {
  // Adding a clip also selects it, which is how the helpers learn the new id.
  editor.addVideoClip('file:///b.mp4', ms, 1080, 1920)
  return state().selectedClipId!
}
const addTextAt = (ms: number, text = 'Hello') => {
  editor.setCurrentTime(ms)
  editor.addTextClip(text)
  return state().selectedClipId!
}

// Without a film the track of videos is empty, so the first film that a test adds starts at 0.
beforeEach(() => {
  editor.openEditor()
})

describe('opening', () => {
  test('leaves nothing of the editor before, and nothing to undo', () => {
    addTextAt(0)
    editor.setActiveTool('edit')
    const before = state().jobId
    const job = editor.openEditor({...film, width: 1280, height: 720})
    expect(job).not.toBe(before)
    expect(places()).toEqual([[0, 10]])
    expect(clips('text')).toEqual([])
    expect(state()).toMatchObject({activeTool: 'none', selectedClipId: null, historyIndex: -1})
    // The frame turns with the film: 1280 by 720 lies on its side, and so does the frame of 1920
    // by 1080.
    expect(state().composition).toMatchObject({width: 1920, height: 1080, fps: 30})
  })

  test('a cut that its author was sent away from waits for them with its film, and for nobody else', () => {
    const textsIn = (uri: string) => {
      editor.openEditor({...film, uri})
      return clips('text').length
    }
    editor.openEditor(film)
    addTextAt(0)
    resetAccountData({left: 'amina'})
    resetAccountData({entered: 'zineb'})
    expect(textsIn(film.uri)).toBe(0)
    editor.closeEditor()
    resetAccountData({left: 'zineb', entered: 'amina'})
    // Another film does not use up the cut that waits. The right one brings it back together with
    // its history, but only once: opened yet again, the same film starts without the text.
    expect(textsIn('file:///other.mp4')).toBe(0)
    expect(textsIn(film.uri)).toBe(1)
    expect(editor.canUndo(state())).toBe(true)
    expect(textsIn(film.uri)).toBe(0)
  })

  test('a second cut, begun in the middle of the first, leaves that as it was', () => {
    const first = editor.openEditor(film)
    addTextAt(0)
    const second = editor.openEditor({...film, uri: 'file:///other.mp4'})
    // Closing names the job it means. The first is no longer the open one, so the second editor
    // stays.
    editor.closeEditor(first)
    expect(state().source).toBe('file:///other.mp4')
    editor.closeEditor(second)
    editor.openEditor(film)
    expect(clips('text')).toHaveLength(1)
  })

  test('what an export tells of a closed editor is dropped', () => {
    const job = editor.openEditor(film)
    editor.setExportState({isExporting: true, exportProgress: 40}, job)
    expect(state().exportProgress).toBe(40)
    editor.openEditor(film)
    // The job belongs to the editor before, though the film is the same; its 60 must not show in
    // the new one.
    editor.setExportState({isExporting: true, exportProgress: 60}, job)
    expect(state()).toMatchObject({isExporting: false, exportProgress: 0})
  })
})

describe('history', () => {
  test('goes back and forth one step each, and forgets what was undone', () => {
    // With no history both calls must do nothing, not move the index out of its range.
    editor.undo()
    editor.redo()
    for (const ms of [1000, 2000, 3000]) addFilm(ms)
    const lengths = () => places().map(([, length]) => length)
    editor.undo()
    editor.undo()
    expect(lengths()).toEqual([1])
    editor.redo()
    expect(lengths()).toEqual([1, 2])
    editor.redo()
    // One redo more than there are steps changes nothing.
    editor.redo()
    expect(lengths()).toEqual([1, 2, 3])
    editor.undo()
    // A new step after an undo replaces the one that was undone: the film of 3 seconds is gone for
    // good, and 4 takes its place.
    addFilm(4000)
    expect(editor.canRedo(state())).toBe(false)
    editor.redo()
    expect(lengths()).toEqual([1, 2, 4])
    for (const _ of [1, 2, 3]) editor.undo()
    expect(lengths()).toEqual([])
    expect(editor.canUndo(state())).toBe(false)
  })

  test('keeps 50 steps', () => {
    for (let step = 0; step < 53; step++) addFilm(1000)
    expect(state().history).toHaveLength(50)
    // Of 53 steps the oldest 3 are forgotten, so their films stay when everything else is undone.
    while (editor.canUndo(state())) editor.undo()
    expect(clips()).toHaveLength(3)
  })

  test('a drag through many values is one step, the next drag another', () => {
    const id = addFilm(1000)
    const steps = () => state().historyIndex
    const before = steps()
    for (let value = 1; value <= 40; value++) editor.dragClip(id, {brightness: value})
    expect(steps()).toBe(before + 1)
    editor.endClipDrag()
    editor.dragClip(id, {brightness: 50})
    expect(steps()).toBe(before + 2)
    // Without an end: another field, or a step between, begins anew.
    editor.dragClip(id, {contrast: 1})
    editor.undo()
    // This drag must be a step of its own although the field is the same as before the undo. The
    // last undo then takes off the contrast alone and leaves the brightness at 50.
    editor.dragClip(id, {contrast: 2})
    editor.undo()
    expect(clips()[0]).toMatchObject({brightness: 50})
    expect(clips()[0]).not.toHaveProperty('contrast')
  })
})

describe('clips', () => {
  test('films and sounds go to the end of their track, texts to the playhead', () => {
    addFilm(4000)
    editor.setCurrentTime(1000)
    editor.addImageClip('file:///c.jpg', 100, 100)
    // The picture went behind the film, not to the playhead at 1000, and the playhead followed it
    // to its start.
    expect(state().currentTimeMs).toBe(4000)
    editor.addAudioClip('file:///d.mp3', 'beat', 9000)
    expect(places()).toEqual([
      [0, 4],
      [4, 3],
    ])
    expect(places('audio')).toEqual([[0, 9]])
    addTextAt(1000)
    addTextAt(2000)
    expect(places('text')).toEqual([
      [1, 3],
      [2, 3],
    ])
    expect(state().currentTimeMs).toBe(2000)
    // The film's 4 seconds and the picture's 3 make the whole; the sound of 9 seconds does not
    // lengthen it.
    expect(editor.getTotalDurationMs()).toBe(7000)
  })

  test.each([
    ['behind the last picture over its end', 6000, [3, 3], 3000],
    ['too late to be read over its end', 5900, [3, 3], 5900],
    ['in a gap over the next picture', 0, [2, 3], 2000],
  ])('a text that is written %s, and so is the next one', (_, playhead, place, at) => {
    const id = addFilm(6000)
    // Cutting 2 seconds off the front leaves a gap from 0 to 2 and pictures from 2 to 6. A text of
    // 3 seconds can therefore start at 3 at the latest and at 2 at the earliest. The playhead
    // moves only where it would lie outside the text: 5900 is within 3 to 6 and stays.
    editor.trimClip(id, 2000, 6000)
    addTextAt(playhead)
    expect(state().currentTimeMs).toBe(at)
    editor.addTextClip('And more')
    expect(places('text')).toEqual([place, place])
  })

  test('a text that is written anew keeps its place, and is gone when nothing is left of it', () => {
    addFilm(9000)
    addTextAt(1000, 'Helo')
    const before = clips('text')[0] as EditorTextClip
    const steps = () => state().historyIndex
    const rewrite = (text: string) => {
      const taken = steps()
      editor.rewriteText(clips('text')[0] as EditorTextClip)
      // The style is a copy with equal values, so finishing with the same text has to count as no
      // change. An empty text removes the clip, and that is one step.
      editor.finishText(text, {...before.style})
      return steps() - taken
    }
    expect(rewrite('Helo')).toBe(0)
    expect(rewrite('Hello')).toBe(1)
    expect(clips('text')).toEqual([{...before, text: 'Hello'}])
    expect(state()).toMatchObject({draftText: null, rewrittenClipId: null, activeTool: 'none'})
    expect(rewrite('')).toBe(1)
    expect(clips('text')).toEqual([])
  })

  test('a voice lies over the music at the playhead, and neither moves the other', () => {
    addFilm(9000)
    editor.addAudioClip('file:///song.mp3', 'Song', 8000)
    const song = state().selectedClipId!
    editor.setCurrentTime(2000)
    editor.addAudioClip('file:///voice.m4a', VOICE_OVER, 3000)
    const voice = state().selectedClipId!
    editor.moveClip(song, 1000)
    // Cutting half a second off the front moves the voice's start from 2 to 2.5, though the song
    // lies under it all the while.
    editor.trimClip(voice, 500, 3000)
    expect(places('audio')).toEqual([
      [1, 8],
      [2.5, 2.5],
    ])
    // Spoken over the first voice: a song moves neither.
    editor.setCurrentTime(3000)
    editor.addAudioClip('file:///voice.m4a', VOICE_OVER, 1000)
    editor.moveClip(song, 0)
    editor.trimClip(song, 0, 7000)
    // The new song joins the end of the other song at 7, whatever the voices do; songs come before
    // voices in the track's list.
    editor.addAudioClip('file:///song.mp3', 'Another song', 8000)
    expect(places('audio')).toEqual([
      [0, 7],
      [7, 8],
      [2.5, 2.5],
      [3, 1],
    ])
    // The other song moves up from 7 to 0 and the voices stay. The list is in the track's own
    // order, which here is not that of time.
    editor.deleteClip(song)
    expect(places('audio')).toEqual([
      [2.5, 2.5],
      [3, 1],
      [0, 8],
    ])
  })

  test('what follows a removed clip moves up, never before the start', () => {
    const first = addFilm(3000)
    addFilm(2000)
    const last = addFilm(1000)
    // Without the first 3 seconds the others start at 0 and 2 instead of 3 and 5. The selection
    // stays as long as its own clip is there.
    editor.removeClip(first)
    expect(places()).toEqual([
      [0, 2],
      [2, 1],
    ])
    expect(state().selectedClipId).toBe(last)
    editor.removeClip(last)
    expect(state().selectedClipId).toBeNull()
  })

  test('an earlier text that was added later stays when one is deleted', () => {
    const late = addTextAt(8000, 'late')
    addTextAt(2000, 'early')
    // The early text stands after the late one in the list. Moving up whatever is later in the
    // list, and not in time, would shift it.
    editor.deleteClip(late)
    expect(places('text')).toEqual([[2, 3]])
  })

  describe('what lies over pictures', () => {
    /** Three films of 4 seconds; returns their ids. */
    const addFilms = () => [addFilm(4000), addFilm(4000), addFilm(4000)] as const
    const speakAt = (ms: number, lengthMs: number) => {
      editor.setCurrentTime(ms)
      editor.addAudioClip('file:///voice.m4a', VOICE_OVER, lengthMs)
    }
    const heard = () =>
      clips('audio').map(clip =>
        [clip.startMs, clip.trimStartMs, clip.trimEndMs].map(ms => ms / 1000),
      )

    test('moves up with it when a film before it is deleted, and comes back with one step', () => {
      const [first, second] = addFilms()
      addTextAt(500, 'first')
      addTextAt(5000, 'second')
      editor.setCurrentTime(9000)
      editor.addStickerClip('🎉')
      speakAt(8500, 2000)
      editor.addAudioClip('file:///song.mp3', 'Song', 12_000)
      const before = state().composition.tracks
      const steps = state().historyIndex
      // The first film covers 0 to 4. The text at 0.5 goes with it, and what lay over later films
      // moves up by 4: the text from 5 to 1, the sticker from 9 to 5, the voice from 8.5 to 4.5.
      editor.deleteClip(first)
      expect(clips('text')).toMatchObject([{text: 'second', startMs: 1000, durationMs: 3000}])
      expect(places('overlay')).toEqual([[5, 3]])
      // The music plays on under all of it.
      expect(heard()).toEqual([
        [0, 0, 12],
        [4.5, 0, 2],
      ])
      expect(state().historyIndex).toBe(steps + 1)
      editor.undo()
      expect(state().composition.tracks).toEqual(before)
      // Behind the last film nothing is left that could show it.
      editor.deleteClip(clips()[2]!.id)
      editor.deleteClip(second)
      expect(clips('text')).toMatchObject([{text: 'first'}])
      expect(clips('overlay')).toEqual([])
    })

    test('loses only what was over the deleted film', () => {
      const [, second] = addFilms()
      addTextAt(2500)
      addTextAt(6500)
      speakAt(3000, 8000)
      // The film from 4 to 8 goes. The first text keeps 2.5 to 4; the second keeps 8 to 9.5, which
      // moves to 4. The voice from 3 to 11 falls into two parts: its first second, and its seconds
      // 5 to 8, now heard from 4.
      editor.deleteClip(second)
      expect(places('text')).toEqual([
        [2.5, 1.5],
        [4, 1.5],
      ])
      expect(heard()).toEqual([
        [3, 0, 1],
        [4, 5, 8],
      ])
      // Each part has a name of its own, also when it is cut once more.
      editor.splitClipAtPlayhead(clips('audio')[1]!.id)
      const ids = clips('audio').map(({id}) => id)
      expect(new Set(ids).size).toBe(3)
    })

    test.each<[string, (ids: readonly [string, string, string]) => void, number]>([
      ['a film before it grows', ([first]) => editor.updateClip(first, {durationMs: 6000}), 7],
      [
        'its film is moved',
        ([, second]) => editor.keepTogether(() => editor.moveClip(second, 20_000)),
        21,
      ],
      [
        'its film is cut',
        ([, second]) => editor.keepTogether(() => editor.trimClip(second, 500, 4000)),
        5,
      ],
      [
        'a copy comes before it',
        ([first]) =>
          editor.keepTogether(() => {
            // The copy covers the next film until the track is settled, so both calls belong in
            // one keepTogether: only its end result says where the text goes.
            editor.duplicateClip(first)
            editor.settleTrackOf(first)
          }),
        9,
      ],
    ])('stays over its picture when %s', (_, change, at) => {
      const ids = addFilms()
      // The text starts one second into the second film and has to keep that distance: a film that
      // starts at 6, 20 or 8 puts it at 7, 21 or 9. A cut leaves the remaining pictures where they
      // were, so there it stays at 5.
      addTextAt(5000)
      change(ids)
      expect(places('text')).toEqual([[at, 3]])
    })
  })

  test('a moved clip clings to its neighbour, and pushes on what it covers', () => {
    const first = addFilm(2000)
    const second = addFilm(2000)
    const third = addFilm(2000)
    editor.moveClip(third, 9000)
    // The neighbour ends at 4000. At a distance of 149 the clip clings to it, at 150 it stays
    // where it was put.
    editor.moveClip(third, 4149)
    expect(places()[2]).toEqual([4, 2])
    editor.moveClip(third, 4150)
    expect(places()[2]).toEqual([4.15, 2])
    // Put into the middle of the second film, the first goes behind it, to 4. That covers the
    // third at 4.15, which is pushed on to 6. The gap at the start stays open.
    editor.moveClip(first, 3000)
    expect(clips().map(clip => clip.id)).toEqual([second, first, third])
    expect(places()).toEqual([
      [2, 2],
      [4, 2],
      [6, 2],
    ])
  })

  test('a duplicate lies over the next clip until its track is settled', () => {
    const id = addFilm(2000)
    addFilm(3000)
    editor.duplicateClip(id)
    expect(places().map(([start]) => start)).toEqual([0, 2, 2])
    // The copy keeps 2, right behind its original, and the next film gives way from 2 to 4. One
    // undo then takes off the copy.
    editor.settleTrackOf(id)
    expect(places().map(([start]) => start)).toEqual([0, 2, 4])
    editor.undo()
    expect(clips()).toHaveLength(2)
  })
})

describe('trimming', () => {
  // The numbers are the window that is asked for, the one that results, and the place. When the
  // start is asked for behind the end, the end counts: 9000 to 4000 becomes 3900 to 4000.
  test.each([
    ['stops at the end of the source', 0, 99_000, [0, 10_000], [0, 10]],
    ['stops at the first picture', -5000, 8000, [0, 8000], [0, 8]],
    ['leaves a tenth of a second', 9000, 4000, [3900, 4000], [3.9, 0.1]],
    ['leaves the rest where it was', 1000, 10_000, [1000, 10_000], [1, 9]],
  ])('%s', (_, from, to, window, place) => {
    const id = addFilm(10_000)
    editor.trimClip(id, from, to)
    expect(windows()).toEqual([window])
    expect(places()).toEqual([place])
  })

  test('at speed 2 a second of the source is half a second of the timeline', () => {
    const id = addFilm(10_000)
    editor.updateClip(id, {speed: 2})
    expect(places()).toEqual([[0, 5]])
    // The window is in time of the source: 1000 off its front moves the start by only 0.5 on the
    // timeline.
    editor.trimClip(id, 1000, 10_000)
    expect(places()).toEqual([[0.5, 4.5]])
  })

  test('what plays backwards loses at its start what comes last in the source', () => {
    const id = addFilm(10_000)
    editor.updateClip(id, {isReversed: true})
    // Played backwards, the last 2 seconds of the source are seen first, so cutting them moves the
    // start to 2. Cutting the source's first second then shortens the end, from 8 to 7.
    editor.trimClip(id, 0, 8000)
    expect(places()).toEqual([[2, 8]])
    editor.trimClip(id, 1000, 8000)
    expect(places()).toEqual([[2, 7]])
  })

  test('a text grows to the left as far as the timeline begins', () => {
    const id = addTextAt(2000)
    // Only 2 seconds are free on the left, so the start stops at 0 and the length grows from 3 to
    // 5 seconds. The window is counted from 0 again.
    editor.trimClip(id, -5000, 3000)
    expect(clips('text')[0]).toMatchObject({
      startMs: 0,
      durationMs: 5000,
      trimStartMs: 0,
      trimEndMs: 5000,
    })
  })
})

describe('splitting', () => {
  // A playhead at 10 000 is already behind the clip, so the middle is taken. Within the clip a cut
  // is held at least 100 from either end, and the playhead goes along to the cut.
  test.each([
    ['at the playhead', 4000, 4000],
    ['in the middle when the playhead is elsewhere', 10_000, 5000],
    ['a tenth of a second from the start', 30, 100],
    ['a tenth of a second from the end', 9990, 9900],
  ])('%s', (_, playhead, cut) => {
    const id = addFilm(10_000)
    editor.setCurrentTime(playhead)
    editor.splitClipAtPlayhead(id)
    expect(windows()).toEqual([
      [0, cut],
      [cut, 10_000],
    ])
    expect(state()).toMatchObject({currentTimeMs: cut, selectedClipId: clips()[1]!.id})
  })

  test('at speed 2 no picture is lost or shown twice', () => {
    const id = addFilm(10_000)
    editor.updateClip(id, {speed: 2})
    // Two seconds of the timeline are 4000 ms of the source at this speed, so both windows meet at
    // 4000.
    editor.splitClipAtPlayhead(id, 2000)
    expect(windows()).toEqual([
      [0, 4000],
      [4000, 10_000],
    ])
    expect(places()).toEqual([
      [0, 2],
      [2, 3],
    ])
  })

  test('what plays backwards still does so in one go, cut at the picture that is seen', () => {
    const id = addFilm(6000)
    editor.updateClip(id, {isReversed: true})
    editor.setCurrentTime(2000)
    // After 2 seconds backwards the picture at 4000 is seen. The part that plays first is thus the
    // later one in the source, from 4000 to 6000.
    editor.splitClipAtPlayhead(id)
    expect(windows()).toEqual([
      [4000, 6000],
      [0, 4000],
    ])
    expect(places()).toEqual([
      [0, 2],
      [2, 4],
    ])
    expect(state().currentTimeMs).toBe(2000)
  })

  test('what is too short for two stays whole, and is no step', () => {
    // Two parts of at least 100 each need 200.
    const id = addFilm(190)
    const steps = state().historyIndex
    editor.splitClipAtPlayhead(id)
    expect(clips()).toHaveLength(1)
    expect(state().historyIndex).toBe(steps)
  })
})
