/*
 * Keeps the feed in the institute's shared activity records, which the calls change in place. A
 * post without a section is for everybody, one with a section for that section's people. New posts
 * are either out at once or wait as "Pending" until they are decided, and readers are notified
 * only when a post is approved. Calls that name a post mostly go through a look-up that also
 * checks whether the user may read it, while changes to a comment look for one the user wrote.
 */
import { type Call, Refused, answers } from '../answers.ts';
import { type Activity, makeActivities } from '../model/activities.ts';
import { timeText } from '../model/dates.ts';
import { fileAddress } from '../model/files.ts';
import type { Institute } from '../model/institute.ts';
import { makeMenus } from '../model/menus.ts';
import { postNews } from '../model/news.ts';
import { forget, notify } from '../model/notifications.ts';
import type { Person } from '../model/people.ts';
import { nextId } from '../model/records.ts';
import { peopleOf } from './section-people.ts';

/** The activity feed: posts with their likes and comments. */
export default answers({
  getActivityDetailsUrl({ institute, user }) {
    const posts = institute
      .records(makeActivities)
      .filter((post) => mayRead(institute, user, post));
    // Thrown as a refusal, so an empty feed reaches the app as status "400" with this text, not as
    // two empty lists.
    if (!posts.length) throw new Refused('There are no posts yet.');
    const describe = (post: Activity) => ({
      activity_id: post.id,
      posted_user_name: post.by.fullName,
      user_photo: post.by.photo,
      date: post.at,
      message: post.caption,
      photo: post.media,
      likes: post.likedBy.length,
      liked: post.likedBy.includes(user) ? 'Yes' : 'No',
      comments: post.comments.length,
      commented: post.comments.some(({ by }) => by === user) ? 'Yes' : 'No',
      batch_name: post.section?.fullName ?? '',
      posted_by: post.by === user ? 'me' : '',
      approved: post.state,
    });
    // The same visible posts are split by whether they have a section, so each appears in just one
    // of the lists.
    return {
      activity_details_public: posts.filter(({ section }) => !section).map(describe),
      activity_details_batchwise: posts.filter(({ section }) => section).map(describe),
    };
  },

  getPostActivityUrl({ institute, user, fields }) {
    // Trimmed for this test only; the caption is stored with its spaces.
    if (!fields.caption.trim()) throw new Refused('Write a caption.');
    const posts = institute.records(makeActivities);
    const { activity_approve } = institute.records(makeMenus).Admin.visitor_settings;
    // A public value of "0" means no section, thus everybody; any other value is taken as a
    // section's id. The approval setting is read now, so changing it later leaves this post's
    // state as it is.
    const post: Activity = {
      id: nextId(posts),
      by: user,
      at: timeText(),
      caption: fields.caption,
      media: fileAddress(institute, 'folder', fields.post_path),
      section: fields.public === '0' ? undefined : institute.section(fields.public),
      state: activity_approve === 'enabled' ? 'Pending' : 'Approved',
      likedBy: [],
      comments: [],
    };
    // Put in front, and the feed keeps the order of the records, so the latest post comes first.
    posts.unshift(post);
    if (post.state === 'Approved') {
      tellReaders(institute, post);
      return { message: 'Your post is out.' };
    }
    // A pending post does not reach its readers yet; they are told when it is approved.
    notify(institute, ...postNews(institute, post));
    return { message: 'Your post waits for approval.' };
  },

  PostActitvtyApprove({ institute, fields }) {
    const post = institute
      .records(makeActivities)
      .find(({ id }) => String(id) === fields.activity_id);
    // A post that no longer exists ends here too, since its state is then undefined. Each post can
    // thus be decided once, and its readers are not told twice.
    if (post?.state !== 'Pending') throw new Refused('This was decided before.');
    post.state = fields.status === '1' ? 'Approved' : 'Rejected';
    // The news about the waiting post goes before readers are told of the approved one.
    forget(institute, post);
    if (post.state === 'Approved') tellReaders(institute, post);
    return { message: post.state === 'Approved' ? 'The post is out.' : 'The post is rejected.' };
  },

  deleteActivityUrl(call) {
    const { institute, user } = call;
    // Looked up with the reading check first, so a post the user can't see counts as gone before
    // ownership is asked.
    const post = found(call, call.ids.activity);
    const isAdmin = user.role === 'Employee' && /admin/i.test(user.designation);
    if (post.by !== user && !isAdmin) throw new Refused('Only who posted it can delete it.');
    const posts = institute.records(makeActivities);
    posts.splice(posts.indexOf(post), 1);
    forget(institute, post);
    return { message: 'The post is deleted.' };
  },

  getPostLikesUrl(call) {
    const { user, fields } = call;
    const post = found(call, fields.activity_id);
    // The user is taken out first and added again only for "1", so a repeated like counts once.
    // With likes by A and B, B sending "1" leaves two, and B sending anything else leaves A alone.
    // Nothing is returned, so the reply is a bare status "200".
    const others = post.likedBy.filter((person) => person !== user);
    post.likedBy = fields.likes === '1' ? [...others, user] : others;
  },

  getCommentUrl(call) {
    const { comments } = found(call, call.ids.activity);
    if (!comments.length) throw new Refused('There are no comments yet.');
    return {
      student_details: comments.map(({ id, by, at, text }) => ({
        comment_id: id,
        user_id: by.uniqueId,
        user_name: by.fullName,
        user_type: by.role,
        user_photo: by.photo,
        date: at,
        comment: text,
      })),
    };
  },

  getPostCommentUrl(call) {
    const { institute, user, fields } = call;
    // The next id is taken over the comments of all posts, because editing and deleting find a
    // comment by its id without naming the post.
    const all = institute.records(makeActivities).flatMap(({ comments }) => comments);
    found(call, fields.activity_id).comments.push({
      id: nextId(all),
      by: user,
      at: timeText(),
      text: fields.comment,
    });
    return { message: 'Your comment is posted.' };
  },

  editCommentUrl({ institute, user, fields }) {
    // The comment found is the stored object itself, so setting its text is all that saving takes.
    ownComment(institute, user, fields.comment_id).comment.text = fields.comment;
    return { message: 'Your comment is changed.' };
  },

  getDeleteCommentUrl({ institute, user, ids }) {
    const { post, comment } = ownComment(institute, user, ids.comment);
    post.comments.splice(post.comments.indexOf(comment), 1);
    return { message: 'Your comment is deleted.' };
  },
});

/** Who posted something sees it at once, and administrators see all. */
function mayRead(institute: Institute, user: Person, post: Activity) {
  // Comes before the look at state, so authors still see their pending and rejected posts.
  if (user.role === 'Admin' || post.by === user) return true;
  return post.state === 'Approved' && readersOf(institute, post).includes(user);
}

/**
 * Decides both who may read an approved post and who is notified of it, so the two stay in step.
 */
function readersOf(institute: Institute, { section }: Activity): Person[] {
  if (!section) return institute.people.all;
  const { students, parents, teachers } = peopleOf(institute, section);
  return [...students, ...parents, ...teachers];
}

function tellReaders(institute: Institute, post: Activity) {
  // The author is left out, having just written the post or learning of it otherwise in the feed.
  const readers = readersOf(institute, post).filter((reader) => reader !== post.by);
  notify(institute, readers, { type: 20, title: 'Activity', message: post.caption });
}

/**
 * Ids arrive as text and are stored otherwise, hence the String. A missing post and one the user
 * may not read get the same refusal.
 */
function found({ institute, user }: Pick<Call, 'institute'> & { user: Person }, id: string) {
  const post = institute.records(makeActivities).find((one) => String(one.id) === id);
  if (!post || !mayRead(institute, user, post)) throw new Refused('This post is gone.');
  return post;
}

/**
 * Searches every post for a comment with this id by this user; somebody else's comment is refused
 * as if it were gone. The post comes back as well, because deleting has to cut the comment out of
 * that post's list.
 */
function ownComment(institute: Institute, user: Person, id: string) {
  for (const post of institute.records(makeActivities)) {
    const comment = post.comments.find((one) => String(one.id) === id && one.by === user);
    if (comment) return { post, comment };
  }
  throw new Refused('This comment is gone.');
}
