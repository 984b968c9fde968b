// Four lists of words: prohibited ones and read-once ones, of one circle and of the whole platform.
import * as platform from '@/api/chatPlatform'
import * as own from '@/api/circleAdmin'
import type { Id, Page, Reply } from '@/common/endpoint'
import { pageUrl, type PageName, type Values } from '@/common/pageUrl'
import { actAsSeen } from '@/kit/edit/saveChanges'
import { readAll } from '@/kit/lists/paged'

/**
 * In a circle's list the id is the word itself, since the server keeps plain strings there; the
 * platform's lists have ids of their own.
 */
export interface Word {
  id: Id
  word: string
}
export interface WordList {
  hint: string
  empty: string
  question: string
  placeholder: string
  maxlength: number
  listPage: string
  /** How long what was saved is told before the list shows again; otherwise both come at once. */
  telling?: number
  /**
   * The address of the page that edits `word`, or that takes a new one when it is left out.
   */
  editor: (word?: Word) => string
  find: (search: { keyWord: string; page: number; limit: number }) => Promise<Reply<Page<Word>>>
  remove: (word: Word) => Promise<unknown>
  /** In place of `old`, or as a new one. */
  save: (word: string, old?: Word) => Promise<unknown>
  /** A circle's list is written whole, so the app itself looks out for doubles. */
  all?: () => Promise<string[]>
}

const PROHIBITED = {
  hint: '用户的消息内容中包含以下词汇时将无法发送：',
  question: '确认要删除这个违禁词吗？',
  placeholder: '请输入违禁词，最多15个字',
  maxlength: 15,
}
const READ_ONCE_HINT = '用户的消息内容中包含以下词汇时将触发阅后即焚：'

/**
 * The word travels whole, as JSON in `item`, so the editor page has its id and its old text
 * without asking the server. For a new word `item` is undefined.
 */
const editorAt = (page: PageName, values?: Values) => (word?: Word) =>
  pageUrl(page, { ...values, item: word && JSON.stringify(word) })
/**
 * Only the records are rewritten; code, message and total pass through, so paging still works on
 * the server's count.
 */
const asWords = <T>({ data, ...reply }: Reply<Page<T>>, read: (record: T) => Word) => ({
  ...reply,
  data: { ...data, records: data.records.map(read) },
})

/** A new word goes to the front, an edited one keeps its place. */
const withWord = (words: string[], word: string, old?: string) => [
  ...new Set(old && words.includes(old) ? words.map((one) => (one === old ? word : one)) : [word, ...words]),
]

/** Every write starts from the list as it is now: another administrator may have changed it. */
function wholeList(
  read: (searchKey: string) => Promise<{ id: Id; words: string[] }>,
  write: (id: Id, words: string[]) => Promise<unknown>,
): Pick<WordList, 'find' | 'remove' | 'save' | 'all'> {
  // The search key must be empty here: `write` replaces the whole list, so starting from a
  // filtered one would delete every word that didn't match. The id to write to comes from the same
  // answer.
  async function change(how: (words: string[]) => string[]) {
    const { id, words } = await read('')
    await write(id, how(words))
  }
  return {
    // Page and limit are ignored, as the server gives all matches at once. The total equals the
    // number of records, so the first page already completes the list.
    async find({ keyWord }) {
      const { words } = await read(keyWord)
      return { code: 0, msg: '', data: { records: words.map((word) => ({ id: word, word })), total: words.length } }
    },
    all: async () => (await read('')).words,
    // Matches by text. If the word has gone meanwhile, the list is written back unchanged.
    remove: ({ word }) => change((words) => words.filter((one) => one !== word)),
    // Editing 'a' into 'b' in ['a', 'b'] gives ['b', 'b'], which the set reduces to ['b']. If 'a'
    // has gone meanwhile, 'b' is put in front instead.
    save: (word, old) => change((words) => withWord(words, word, old?.word)),
  }
}

export const circleProhibited = (chatGroupId = ''): WordList => ({
  ...PROHIBITED,
  empty: '暂无违禁词',
  listPage: pageUrl('pages_circle/circleManagement/contraband', { id: chatGroupId }),
  telling: 500,
  editor: editorAt('pages_circle/circleManagement/saveContraband', { id: chatGroupId }),
  ...wholeList(
    (searchKey) =>
      own
        .getProhibitedWordsList({ chatGroupId, searchKey })
        .then(({ data }) => ({ id: data.id, words: data.prohibitedWordsList ?? [] })),
    (id, prohibitedWordsList) => own.updateProhibitedWords({ id, prohibitedWordsList }),
  ),
})

export const circleReadOnce = (chatGroupId = ''): WordList => ({
  hint: READ_ONCE_HINT,
  empty: '暂无阅后即焚',
  question: '确认要删除这个阅后即焚吗？',
  placeholder: '请输入阅后即焚词汇，最多15个字',
  maxlength: 15,
  listPage: pageUrl('pages_circle/circleManagement/readDestory', { id: chatGroupId }),
  telling: 500,
  editor: editorAt('pages_circle/circleManagement/saveReadDestroy', { id: chatGroupId }),
  ...wholeList(
    (searchKey) =>
      own
        .getReadDestroyWordsList({ chatGroupId, searchKey })
        .then(({ data }) => ({ id: data.id, words: data.readDestroyWordsList ?? [] })),
    (id, readDestroyWordsList) => own.updateReadDestroyWords({ id, readDestroyWordsList }),
  ),
})

/** A word that another manager has changed or deleted stays as he has left it, and the edited one is a new one. */
function eachAlone({
  find,
  add,
  change,
  drop,
}: Pick<WordList, 'find'> & {
  add: (word: string) => Promise<unknown>
  change: (word: Word) => Promise<unknown>
  drop: (word: Word) => Promise<unknown>
}) {
  // Searches the list in pages of 100 and picks the entry by id; undefined means it is no longer
  // there. A `keyWord` narrows the search, but then an entry that was renamed may be missed.
  const withId = async (id: Id, keyWord = '') =>
    (await readAll((page) => find({ keyWord, ...page }), 100)).find((one) => one.id === id)
  // True only while the entry still has exactly the text that was opened for editing. Searching by
  // that text is enough: an entry renamed since then counts as not standing, whether or not the
  // search returns it.
  const stands = async ({ id, word }: Word) => (await withId(id, word))?.word === word
  return {
    find,
    // Reads without a keyword, so that an entry renamed by someone else is still found by its id
    // and its present text can be shown.
    remove: (old: Word) =>
      actAsSeen<Pick<Word, 'word'>>(
        { word: old.word },
        { read: () => withId(old.id), write: () => drop(old), names: { word: '现在是：' } },
      ),
    // Changes the entry only if it still stands as it was opened. With no `old`, or one renamed or
    // deleted since, the text is added as a new entry.
    save: async (word: string, old?: Word) => (old && (await stands(old)) ? change({ ...old, word }) : add(word)),
  }
}

export const platformProhibited: WordList = {
  ...PROHIBITED,
  empty: '暂无关键词',
  listPage: '/pages/pages_circle/myCircle/violateSpeech',
  editor: editorAt('pages_circle/myCircle/editViolateSpeech'),
  ...eachAlone({
    // The server calls the text `name` when it lists words, but takes it as `keyWord` when one is
    // written.
    find: async (search) => asWords(await platform.keyWordList(search), ({ id, name }) => ({ id, word: name })),
    add: (keyWord) => platform.addKeyWord({ keyWord }),
    change: ({ id, word }) => platform.updateWords({ keyWord: word, id }),
    drop: ({ id }) => platform.deleteWords({ id }),
  }),
}

export const platformReadOnce: WordList = {
  hint: READ_ONCE_HINT,
  empty: '暂无关键词',
  question: PROHIBITED.question,
  placeholder: '请输入触发阅后即焚触发词汇，最多20个字',
  maxlength: 20,
  listPage: '/pages/pages_circle/myCircle/readRemove',
  telling: 1000,
  editor: editorAt('pages_circle/myCircle/editReadRemove'),
  ...eachAlone({
    find: async (search) =>
      asWords(await platform.readList(search), ({ id, readDestroyWord }) => ({ id, word: readDestroyWord })),
    add: (readDestroyWord) => platform.addReadDestroy({ readDestroyWord }),
    change: ({ id, word }) => platform.updateReadDestroy({ readDestroyWord: word, id }),
    drop: ({ id }) => platform.delReadDestroy({ id }),
  }),
}
