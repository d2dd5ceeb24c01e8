"""places.py OUT: writes the places of the battle, arena/places.

Each is one function: a mesh of what stands around (slots: plain, lined, bright, shine) and a template with its light, sky, ground
and weather. `at` and `high` say where in the world something has to stand to show at that share of the picture, 0 to 1, when two
middle-sized monsters fight; so a place is composed like a painting. Nothing upright belongs at 0.6 to 0.78, behind the opponent.
"""
import math, os, random, re, sys
from framings import aim, project

ROOT=os.path.join(sys.argv[1],'')
CAM=aim((8.63,1.90,-22.44,15.24,.541,.563),20/9)  # a phone's camera with two monsters of middle size
f=lambda v: ('%.2f'%v).rstrip('0').rstrip('.') if '.' in '%.2f'%v else '%.2f'%v
def at(px,z,aspect=2.222):
    """x in the world of what shows at that share of the picture's width, at the depth z"""
    lo,hi=-200,200
    for _ in range(50):
        m=(lo+hi)/2
        if project(CAM,(m,0,z),aspect)[0]<px: lo=m
        else: hi=m
    return (lo+hi)/2
def high(py,px,z):
    """height in the world of what shows at that share of the picture's height"""
    x=at(px,z); lo,hi=-50,200
    for _ in range(50):
        m=(lo+hi)/2
        if project(CAM,(x,m,z),2.222)[1]<py: lo=m
        else: hi=m
    return (lo+hi)/2
def sun(px,py,size=.001):
    """towards what shows there"""
    d=(at(px,100)-CAM[0],high(py,px,100)-CAM[1],100-CAM[2]); l=math.sqrt(sum(c*c for c in d))
    return ','.join('%.4f'%(c/l) for c in d)+',%s'%size
def ring(deg,d):
    a=math.radians(deg); return d*math.sin(a), d*math.cos(a)
MATERIALS={}
class Mesh:
    def __init__(s,name,about): s.name=name; s.about=about; s.parts=[[],[],[],[]]; s.n=0
    def add(s,slot,kind,**k):
        t=[]
        for a,b in k.items():
            if isinstance(b,(tuple,)): b=','.join(f(x) for x in b)
            elif isinstance(b,list): b='['+' '.join(','.join(f(x) for x in p) if isinstance(p,tuple) else f(p) for p in b)+']'
            elif isinstance(b,float): b=f(b)
            t.append('%s=%s'%(a,b))
        n=k.get('sides',12); r=k.get('rings',8); c=int(k.get('around',1))
        s.n+=c*{'box':12,'ball':2*n*r,'lathe':2*n*(len(k.get('profile',[]))-1),'tube':2*n*(len(k.get('path',[]))*4)}[kind]*(2 if slot==1 else 1)
        s.parts[slot].append('  '+kind.ljust(6)+' '+' '.join(t))
    def box(s,slot,x,y,z,w,h,d,color,**k): s.add(slot,'box',at=(x,y+h/2,z),size=(w,h,d),color=color,**k)
    def ball(s,slot,x,y,z,w,h,d,color,**k): s.add(slot,'ball',at=(x,y,z),size=(w,h,d),color=color,**k)
    def lathe(s,slot,x,y,z,profile,color,**k): s.add(slot,'lathe',at=(x,y,z),profile=profile,color=color,**k)
    def tube(s,slot,path,radius,color,**k): s.add(slot,'tube',path=path,radius=radius,color=color,**k)
    def shine(s,x,y,z,size,color,tall=1): s.add(3,'box',at=(x,y,z),size=(size,size*tall,.01),turn=(0,-22,0),color=color)
    def cloud(s,x,y,z,size,color,top=None,slot=2,seed=0,sides=22,rings=9):
        r=random.Random(seed or int(x*7+z)); n=5
        for i in range(n):
            u=(i-(n-1)/2)/n*2; b=(1-0.42*abs(u))*(.85+.3*r.random())
            s.ball(slot,x+u*size*.9,y+b*size*.12,z+r.uniform(-.3,.3)*size,b*size*1.0,b*size*.62,size*.7,color,sides=sides,rings=rings,**({'top':top} if top else {}))
    def tree(s,x,z,h,leaf,top,trunk='#8a5a3c',slot=1,seed=0):
        r=random.Random(seed or int(x*13+z*7));
        s.tube(slot,[(x,-.1,z),(x+.05,h*.5,z)],[.1*h,.07*h],trunk,sides=8)
        s.ball(slot,x,h*.66,z,h*.72,h*.62,h*.6,leaf,top=top,sides=16,rings=10)
        s.ball(slot,x-h*.22,h*.52,z-.1,h*.44,h*.38,h*.4,leaf,top=top,sides=14,rings=8)
        s.ball(slot,x+h*.24,h*.54,z-.12,h*.42,h*.36,h*.4,leaf,top=top,sides=14,rings=8)
    def pine(s,x,z,h,leaf,top,slot=0,sides=9):
        s.lathe(slot,x,0,z,[(.05*h,0),(.05*h,.15*h),(.24*h,.14*h),(.12*h,.45*h),(.19*h,.42*h),(.08*h,.72*h),(.13*h,.7*h),(0,h)],leaf,top=top,sides=sides,smooth='no')
    def mountain(s,x,z,w,h,color,top,sides=7,flat=.6,slot=0,seed=0,y=-.5):
        r=random.Random(seed or int(x*3+z));
        s.lathe(slot,x,y,z,[(w/2,0),(w*.34*r.uniform(.9,1.1),h*.35),(w*.16*r.uniform(.85,1.15),h*.72),(0,h)],color,top=top,sides=sides,smooth='no',flat=flat)
    def write(s):
        print(s.name,'triangles with lines about',s.n)
        out=['# '+s.about,'mesh '+s.name]; names=[]
        for i,p in enumerate(s.parts):
            if not p: continue
            if names: out.append('  part')
            names.append('arena/'+('plain','lined','bright','shine')[i]); out+=p
        MATERIALS[s.name]='['+' '.join(names)+']'
        open(ROOT+'arena/places/%s.mesh'%s.name,'w').write('\n'.join(out)+'\n')
def values(**k): return 'values=['+' '.join('_%s:%s'%(a,b) for a,b in k.items())+']'
def write(path,text): open(ROOT+path,'w').write(text)

def place(name,about,sun,sky,ground,rest):
    t='# %s\nObject %s\n  Sun Light  %s\n'%(about,name,sun)
    t+='  MeshRenderer Sky  mesh=arena/places/Sky material=arena/sky values=[%s]\n'%sky
    t+='  MeshRenderer Ground  mesh=arena/places/Ground material=arena/ground drawOrder=-20 values=[%s]\n'%ground
    t+='  MeshRenderer Scenery  mesh=arena/places/%s material=%s\n'%(name,MATERIALS[name])
    write('arena/places/%s.template'%name,t+rest)

def meadow():
    m=Mesh('MeadowRing','Fence, trees and hills of the meadow ring.'); R=random.Random(4)
    m.lathe(0,0,0,0,[(235,-.1),(40,-.1),(17.8,-.05)],'#7cc65a',top='#8fd268',sides=64)
    # a fence with flags on its posts
    m.add(1,'box',at=(0,.55,18.1),size=(.28,1.3,.28),color='#c98f58',top='#dca56c',around=33,arc=246.15)
    m.add(1,'box',at=(0,.82,18.1),size=(2.5,.2,.12),color='#e0ad74',around=32,arc=238.46)
    m.add(1,'box',at=(0,.38,18.1),size=(2.5,.2,.12),color='#d49f66',around=32,arc=238.46)
    # hedges and bushes behind it
    for i in range(34):
        a=math.radians(-125+i*7.4+R.uniform(-1,1)); d=20.6+R.uniform(-.6,.8); s=R.uniform(1.5,2.3)
        m.ball(0,d*math.sin(a),.35*s,d*math.cos(a),s*1.7,s,s*1.2,'#5fb04e',top='#86cf62',sides=14,rings=8)
    # trees at the sides; the middle stays calm behind the opponent
    for px,z,h in ((-.1,25,5.4),(.0,29,5.4),(.1,36,5.2),(.2,42,5),(.3,50,4.8),(.84,46,4.6),(.93,36,4.8),(1.02,29,5.4),(1.2,25,6),(-.2,24,6)):
        m.tree(at(px,z),z,h,'#4fa552','#93d564')
    # windmill, beside the trainer's head on the home screen
    x=at(.32,62); z=62
    m.lathe(1,x,0,z,[(1.7,0),(1.25,4.6),(1.35,4.7)],'#efe2cf',top='#fff8ea',sides=14)
    m.lathe(1,x,4.6,z,[(1.6,0),(.9,1.1),(0,1.9)],'#d8604f',top='#f08766',sides=14)
    for k in range(4):
        a=math.radians(20+90*k); c,s=math.cos(a),math.sin(a)
        m.add(1,'box',at=(x+c*1.75+.2,5.2+s*1.75,z-1.75),size=(3.1,.62,.08),turn=(0,0,math.degrees(a)),color='#fff6e2')
    # hills in layers
    for px,z,w,h,c,t in ((.1,70,60,5.5,'#6fbf62','#92d577'),(.75,75,70,5,'#74c466','#98d97c'),(.4,95,90,8,'#79c489','#9bd8a0'),(1.0,100,80,10,'#79c08f','#a0dbaa'),(-.2,100,90,11,'#79c08f','#a0dbaa')):
        m.ball(0,at(px,z),-1,z,w,h*2,w*.4,c,top=t,sides=40,rings=16)
    for px,z,w,h in ((.2,135,60,17),(.34,140,50,13),(.62,140,66,14),(.86,135,60,18),(1.1,130,60,15)):
        m.mountain(at(px,z),z,w,h,'#8fa9dd','#c9d8f7',sides=9)
    for px,py,z,s in ((.06,.9,150,17),(.33,.96,150,11),(.52,.885,155,12),(.72,.93,150,19),(1.0,.9,150,16),(-.2,.95,150,18),(1.25,.95,150,18)):
        m.cloud(at(px,z),high(py,px,z),z,s,'#dfeefc',top='#ffffff')
    m.write()
    rest=''
    rest+='  Particles Petals  pos=-3,3,4 sprite=arena/paper rate=5 ahead=8 life=6..9 speed=0.3..0.8 spread=180 shape=box extent=26,4,22 diameter=0.05..0.09 spin=-120..120 gravity=0.04\n    . colors="0=#ffffff00 0.1=#ffffffff 0.9=#ffe1ecff 1=#ffe1ec00"\n'
    place('MeadowRing','Meadow Ring: mown grass between a fence, trees and a mill.',
      'turn=46,38,0 color=#fffbe8 shade=#8fb3b0 haze=#cfeaf5b0 hazeReach=22..150',
      '_Low:#f4fbf0 _Half:#a5dcfa _High:#3f9cec _Sun:-0.8,0.4,1,-1 _Shine:#ffffff40',
      '_Middle:#a6dd6c _Edge:#7cc552 _Joint:#4f9a3c80 _Mark:#ffffffc8 _Pattern:0,1.9,0.035,0.05 _Reach:17.9,1,0.12,0',rest)
def crowds(d,y,first,last,step,color,calm,share,scale=1,start=1):
    t='';n=start;a=first;R=random.Random(int(d*10))
    while a<=last:
        x,z=ring(a,d)
        t+='  arena/Crowd Crowd%d  pos=%s,%s,%s turn=0,%s,0 scale=%s speed=%s color=%s material=arena/crowd values=[_Calm:%s]\n'%(n,f(x),f(y),f(z),f(a),scale,f(R.uniform(.8,1.2)),color,calm+'%02x'%int(share*255)); n+=1; a+=step
    return t

def academy():
    m=Mesh('Academy','The school yard: a hedge, and the school with its clock tower behind a lawn.'); R=random.Random(5)
    m.lathe(0,0,0,0,[(235,-.1),(40,-.1),(17.8,-.05)],'#9bd274',top='#b2df88',sides=64)
    m.add(1,'box',at=(0,.1,18.0),size=(2.7,.3,.5),color='#e9dcc6',top='#fff7e6',around=33,arc=253.3)
    m.add(1,'box',at=(0,.7,18.7),size=(2.85,1.1,.9),color='#4fa35c',top='#8fd070',around=33,arc=253.3)
    for i in (*range(-2,5),*range(6,15)):
        a=-91+i*15.2; x,z=ring(a,18.5); m.box(1,x,0,z,.85,1.75,.85,'#eadbc2',top='#fff7e6',turn=(0,a,0)); m.box(1,x,1.75,z,1.05,.16,1.05,'#ffffff',turn=(0,a,0))
        m.ball(1,x,2.25,z,.95,.9,.95,'#4fa35c',top='#9bd873')
    z=60; x0,x1=at(.02,z),at(.98,z); w=x1-x0; mid=(x0+x1)/2
    m.box(1,mid,0,z,w,4,4,'#f3dcc0',top='#fdf0da'); m.box(1,mid,3.95,z-.1,w+.6,.35,4.6,'#ffffff')
    m.add(1,'box',at=(mid,5.15,z-.9),size=(w+.9,.3,3.6),turn=(-42,0,0),color='#4f7fd0',top='#86b2f0')
    n=int(w/2.9)
    for i in range(n):
        x=x0+1.5+i*2.9
        m.box(0,x,.9,z-2.02,1.35,1.6,.08,'#7f9ad4',top='#a9bdec'); m.ball(0,x,2.5,z-2.02,1.35,1.3,.1,'#a9bdec',sides=14,rings=8)
    for px,big in ((.1,0),(.47,1),(.9,0)):
        x=at(px,z-3); h,r=(6.6,2.1) if big else (4.7,2.2)
        m.box(1,x,0,z-2.6,r*2,h,3,'#f7e4c8',top='#fff7e6'); m.box(1,x,h,z-2.6,r*2+.5,.3,3.6,'#ffffff')
        m.lathe(1,x,h+.3,z-2.6,[(r*1.42,0),(r*.7,1.0),(.12,2.0 if big else 1.9),(0,2.3)],'#4472c4',top='#7fa8ea',sides=4,smooth='no')
        if big:
            m.ball(1,x,h-1.45,z-4.15,2.1,2.1,.2,'#ffffff',sides=20); m.box(0,x,h-1.45,z-4.32,.14,.72,.04,'#3a2547'); m.box(0,x+.24,h-1.5,z-4.32,.58,.14,.04,'#3a2547')
            m.box(1,x,0,z-4.12,2,2.3,.1,'#a2673f'); m.ball(1,x,2.3,z-4.12,2,1.9,.1,'#a2673f')
        else:
            m.box(0,x,1.4,z-4.13,1.3,1.5,.08,'#7f9ad4',top='#a9bdec'); m.ball(0,x,2.9,z-4.13,1.3,1.2,.1,'#a9bdec',sides=14,rings=8)
    for px,z,h in ((-.06,27,5),(.03,29,4.6),(.16,34,4),(.27,38,3.8),(.355,44,3.8),(.575,46,3.8),(.8,40,4),(.93,32,4.6),(1.02,28,5),(1.12,25,5)):
        x=at(px,z); m.lathe(1,x,0,z,[(.1,0),(.12,.35),(h*.15,.4),(h*.17,h*.3),(h*.1,h*.7),(0,h)],'#3f9660',top='#86cf7a',sides=14)
    for px,py,z,s in ((.2,.95,150,15),(.36,.93,150,12),(.62,.94,155,15),(.8,.97,150,12),(1.1,.95,150,18),(-.1,.95,150,18)):
        m.cloud(at(px,z),high(py,px,z),z,s,'#d6eaff',top='#ffffff')
    m.write()
    rest=crowds(20.4,.62,-58,-38,17,'#ffffff','#c9d0e8',.25,.8)+crowds(20.4,.62,16,18,17,'#ffffff','#c9d0e8',.25,.8,start=9)
    place('Academy','The Academy: the yard of the school, on a clear morning.','turn=44,38,0 color=#fffdf4 shade=#b3b6dc haze=#dcecfcb0 hazeReach=22..120',
      '_Low:#fff8e8 _Half:#b0defc _High:#4f9fee _Sun:-0.8,0.4,1,-1 _Shine:#ffffff40',
      '_Middle:#f9eed8 _Edge:#e6d3b4 _Joint:#c2a684a0 _Mark:#5f86cfc0 _Pattern:1,2.2,0.06,0.035 _Reach:17.9,1,0.12,0',rest)

def harbour():
    m=Mesh('HarbourStage','Posts and ropes, ships, the town and its lighthouse.'); R=random.Random(8)
    m.add(1,'box',at=(0,-.45,18.0),size=(2.7,.8,.5),color='#8a5a44',around=33,arc=253.3)
    m.lathe(1,0,-.3,17.9,[(.3,0),(.28,1.1),(.4,1.15),(.4,1.4),(0,1.5)],'#9a6547',top='#c08a5e',sides=12,around=25,arc=253.3)
    x1=17.9*math.sin(math.radians(5.28)); z1=17.9*math.cos(math.radians(5.28))
    m.tube(1,[(-x1,.95,z1),(0,.5,z1+.05),(x1,.95,z1)],[.08,.08],'#f3e0b4',around=24,arc=242.8,sides=6)
    def ship(px,z,s,hull,sail,stripe):
        x=at(px,z); m.ball(1,x,-.5*s+.2,z,5.6*s,2.3*s,1.8*s,hull,top=stripe,sides=20,rings=10); m.box(1,x,.55*s,z,4.4*s,.25*s,1.2*s,'#f4e2c2')
        m.tube(1,[(x,.5*s,z),(x,6.2*s,z)],[.1*s,.07*s],'#9a6547',sides=8)
        for mx,k in ((0,1),(-1.75,.78),(1.7,.7)):
            if mx: m.tube(1,[(x+mx*s,.5*s,z),(x+mx*s,6*s*k,z)],[.08*s,.06*s],'#9a6547',sides=8)
            for y0,sw,sh in ((1.15,1.12,2.1),(3.45,.85,1.7)):
                m.lathe(1,x+mx*s,y0*s*k,z-.3*s,[(sw*.9*s*k,0),(sw*1.08*s*k,.35*s*k),(sw*s*k,sh*.7*s*k),(sw*.8*s*k,sh*s*k)],sail,top='#fffdf6',sides=18,flat=.35)
        m.add(1,'box',at=(x+.45*s,6.2*s,z),size=(.9*s,.4*s,.06),color='#e2554f')
    ship(.375,44,1.0,'#b4483f','#ffe7c8','#d8604f'); ship(.475,70,1.0,'#3f6fae','#ffe3c4','#5a8fd0'); ship(-.12,44,1.1,'#4a8a6a','#ffedd2','#6bb08a'); ship(1.15,44,1.1,'#b4483f','#ffedd2','#d8604f')
    # the town on its quay, left
    cols=['#f0a27a','#f7d58a','#8fc7c4','#f2b8a8','#e9e0cf','#b9a6d8']; x=at(-.25,34); i=0
    m.box(0,at(0.02,34),-1,35.5,at(.31,34)-at(-.27,34),1.5,5,'#b99a86',top='#d9bfa4')
    while x<at(.29,34):
        w=R.uniform(2.3,3.1); h=R.uniform(2.6,4.2); c=cols[i%6]; i+=1
        m.box(1,x+w/2,.4,35,w,h,2.6,c); m.lathe(1,x+w/2,.4+h,35,[(w*.78,0),(0,1.5)],'#b8503f',top='#dc7a58',sides=4,smooth='no')
        for wx in (.3,.7):
            for wy in range(int(h//1.3)): m.box(2,x+w*wx,.9+wy*1.25,33.66,.42,.62,.06,'#fff0b0')
        x+=w+.12
    # lighthouse
    z=48; x=at(.9,z); m.ball(1,x,-.9,z,10,3.4,5,'#a58a86',top='#cdb3a2',sides=12,rings=6,smooth='no')
    for k,c in enumerate(('#fff6e8','#e2604f','#fff6e8','#e2604f')): m.lathe(1,x,.5+k*1.35,z,[(1.15-.13*k,0),(1.02-.13*k,1.35)],c,sides=16)
    m.lathe(1,x,5.9,z,[(.95,0),(.95,.2)],'#5a4262',sides=16); m.lathe(2,x,6.1,z,[(.5,0),(.5,.8)],'#fff3a8',sides=14); m.shine(x,6.5,z-1.2,5.5,'#ffd890'); m.lathe(1,x,6.9,z,[(.8,0),(0,.8)],'#e2604f',sides=14)
    for px,z,w,h in ((.6,140,70,6),(.78,145,60,9),(1.1,140,70,10),(.2,140,70,11)): m.mountain(at(px,z),z,w,h,'#c79ab4','#f0bfae',sides=9)
    for px,py,z,s in ((.36,.95,150,11),(.62,.93,155,13),(.79,.955,150,12),(1.0,.92,150,14),(.12,.96,150,14)):
        m.cloud(at(px,z),high(py,px,z),z,s,'#ffc9a2',top='#fff3dc')
    m.write()
    rest='  MeshRenderer Sea  mesh=arena/places/Lake material=arena/lake values=[_Near:#179aa8 _Far:#6fd0c4 _Glint:#fff2cfb0 _Streaks:0.10,0.5,0.5,1.2]\n'
    place('HarbourStage','Harbour Stage: boards above the water, ships and a lighthouse at sundown.','turn=40,42,0 color=#fff1d8 shade=#b48fb4 haze=#ffd3a8a8 hazeReach=24..150',
      '_Low:#ffe9b4 _Half:#ffb99a _High:#5f9adc _Sun:'+sun(.555,.79,.019)+' _Shine:#fffbe0d8',
      '_Middle:#d9b79f _Edge:#a98680 _Joint:#5f4250c0 _Mark:#fff3dcb0 _Pattern:2,0.95,0.11,0.035 _Reach:17.9,1,0.12,0',rest)

def quarry():
    m=Mesh('OldQuarry','Cut blocks, steps of sandstone and a crane.'); R=random.Random(12)
    m.lathe(0,0,0,0,[(235,-.1),(40,-.1),(17.8,-.05)],'#d9975a',top='#e0a468',sides=64)
    a=-126
    while a<120:
        w=R.uniform(1.6,2.8); h=R.choice([.9,1.2,1.2,1.6]); x,z=ring(a+w*1.6,18.5); c=R.choice(['#e9bd82','#e2b074','#efc992'])
        m.box(1,x,-.1,z,w*.98,h,1.3,c,top='#f7dca8',turn=(0,a+w*1.6,0))
        if R.random()<.25: x,z=ring(a+w*1.6,19.2); m.box(1,x,h-.1,z,w*.6,.9,1,c,top='#f7dca8',turn=(0,a+w*1.6+R.uniform(-15,15),0))
        a+=w*3.2
    # the steps that were cut into the hill
    def cliff(px,z,w,h,n,c,t):
        x=at(px,z)
        for k in range(n): m.box(1 if z<60 else 0,x+R.uniform(-.5,.5),h*k/n,z+k*1.8,w*(1-.13*k),h/n+.02,6,c if k%2 else t,top=t,turn=(0,R.uniform(-8,8),0))
    for q in ((-.18,30,13,8,4),(.04,36,13,9,4),(.19,44,12,7,3),(.98,36,12,8.5,4),(1.2,30,13,9,4),(.86,50,10,6,3)): cliff(*q,'#cf8148','#e8a868')
    for q in ((.36,75,20,8,3),(.7,80,22,7,3),(.1,80,26,14,4),(1.0,82,24,14,4)): cliff(*q,'#d99468','#edb88a')
    for px,z,w,h in ((.46,130,34,13),(.56,140,26,9),(.8,140,36,17),(.25,140,40,18)): m.lathe(0,at(px,z),-.5,z,[(w/2,0),(w*.4,h*.4),(w*.36,h*.45),(w*.3,h)],'#d9a08a',top='#f3c8a8',sides=9,smooth='no')
    # crane
    z=33; x=at(.345,z); w='#a8703f'; t='#c98f58'
    m.tube(1,[(x-1,0,z),(x,5.4,z)],[.17,.15],w,sides=6); m.tube(1,[(x+1,0,z),(x,5.4,z)],[.17,.15],w,sides=6); m.tube(1,[(x-1.6,3.6,z-.1),(x+3.4,6.2,z-.1)],[.16,.12],t,sides=6)
    m.tube(1,[(x+3.3,6.1,z-.1),(x+3.3,3.0,z-.1)],[.045,.045],'#6d4a38',sides=5); m.box(1,x+3.3,1.9,z-.1,1.5,1.1,1.1,'#efc992',top='#f9e2b4'); m.add(1,'box',at=(x-1.5,3.5,z-.1),size=(1,.9,.9),color='#8f7a76')
    for px,z,h in ((.5,25,1.3),(.8,24,1.6),(.14,23,1.5)):   # dry plants
        x=at(px,z); m.tube(1,[(x,0,z),(x,h,z)],[.26,.2],'#6aa865',top='#93cc80',sides=10); m.tube(1,[(x,h*.4,z),(x+.6,h*.5,z),(x+.62,h*.9,z)],[.16,.13],'#6aa865',top='#93cc80',sides=8)
    m.write()
    rest='  Particles Dust  pos=-6,1.2,8 sprite=effects/glow rate=5 ahead=8 life=6..9 speed=0.3..0.8 spread=180 shape=box extent=40,2,20 diameter=0.6..1.6\n    . colors="0=#fff0d000 0.3=#fff0d030 0.7=#fff0d030 1=#fff0d000"\n'
    place('OldQuarry','Old Quarry: steps of sandstone in the heat, with a crane that nobody uses.','turn=50,48,0 color=#fff6dc shade=#b5808a haze=#ffe3bcb0 hazeReach=24..150',
      '_Low:#fff2cc _Half:#a9e2dc _High:#3fa4c8 _Sun:-0.8,0.4,1,-1 _Shine:#fff6cf60',
      '_Middle:#fbe6c2 _Edge:#e8bf8e _Joint:#b0785090 _Mark:#fffaecb0 _Pattern:3,3.4,0.10,0.05 _Reach:17.9,0.6,0.12,0',rest)

def market():
    m=Mesh('NightMarket','Stalls with awnings, strings of lanterns and the roofs of the town.'); R=random.Random(21)
    m.lathe(0,0,0,0,[(235,-.1),(40,-.1),(17.8,-.05)],'#3d3470',top='#443a7c',sides=64)
    m.add(1,'box',at=(0,.2,18.1),size=(2.7,.45,.6),color='#5a4d96',top='#7767b4',around=33,arc=253.3)
    pairs=[('#d8506a','#ffe2c0'),('#3fa4a8','#ffeccb'),('#e89a3f','#fff0d0'),('#8a5ad0','#ffe2d8'),('#4f86d8','#fff0d8')]
    lamps=[]
    for i,a in enumerate(range(-78,60,15)):
        d=21.6; c,k=pairs[i%5]; t=(0,a,0); x,z=ring(a,d)
        rad=math.radians(a); r=(math.cos(rad),-math.sin(rad)); o=(math.sin(rad),math.cos(rad))
        q=lambda u,v:(x+r[0]*u+o[0]*v,z+r[1]*u+o[1]*v)
        X,Z=q(0,1.2); m.box(1,X,0,Z,4.2,2.7,.2,'#4a3570',top='#6a4a80',turn=t)
        m.box(2,*[q(0,1.05)[0],1.35,q(0,1.05)[1]],3.8,1.05,.05,'#e8944a',top='#ffc873',turn=t)
        X,Z=q(0,-2.1); m.shine(X,1.65,Z,5.6,'#b8682f',.6)
        X,Z=q(0,-.4); m.box(1,X,0,Z,4.2,1.15,.9,'#7a4a5c',top='#9c6464',turn=t); m.box(1,X,1.15,Z,4.4,.14,1.1,'#c98a68',turn=t)
        for j in range(6):   # wares
            X,Z=q(-1.7+j*.68,-.45); m.ball(0,X,1.4,Z,.62,.42,.45,R.choice(['#d8605a','#e8a84a','#d88a4a','#c8606a']),sides=12,rings=6)
        for u in (-2.1,2.1): X,Z=q(u,-.8); m.box(1,X,0,Z,.14,2.8,.14,'#5a3a58',turn=t)
        for j in range(7): X,Z=q(-1.95+j*.65,-.35); m.add(1,'box',at=(X,3.05,Z),size=(.65,.12,2.2),turn=(-24,a,0),color=c if j%2==0 else k)
        for j in range(7): X,Z=q(-1.95+j*.65,-1.18); m.ball(1,X,2.47,Z,.64,.46,.56,c if j%2==0 else k,sides=12,rings=8)
    # the town
    x=at(-.3,46)
    while x<at(1.3,46):
        w=R.uniform(3.4,5.4); h=R.uniform(3.2,5.8); z=46+R.uniform(-2,2)
        m.box(0,x+w/2,0,z,w,h,3,'#3a3478',top='#544a9a'); m.lathe(0,x+w/2,h,z,[(w*.8,0),(w*.72,.3),(0,R.uniform(1.4,2.6))],'#2c2862',top='#463e8c',sides=4,smooth='no')
        for wx in (.25,.5,.75):
            for wy in range(int(h//1.3)):
                if R.random()<.45: m.box(2,x+w*wx,2.0+wy*1.2,z-1.53,.45,.6,.05,R.choice(['#ffc46a','#ffe09a','#f7a25a']))
        x+=w*.97
    x=at(.47,52); m.lathe(0,x,0,52,[(1.6,0),(1.4,8)],'#443c8c',top='#5f55ac',sides=8,smooth='no'); m.lathe(0,x,8,52,[(2.2,0),(1.2,1),(.9,2),(0,3.4)],'#33306e',top='#5048a0',sides=8,smooth='no')
    # strings of lanterns
    cols=['#ffd56a','#ff9a6a','#ffe9a8','#ff7f8a','#ffd56a','#a8ecd0']
    for (pa,za,ya),(pb,zb,yb),n in (((-.1,19.5,5.0),(.265,21,5.2),7),((.265,21,5.2),(.865,21,5.3),11),((.865,21,5.3),(1.2,19,5.0),6)):
        A=(at(pa,za),ya,za); B=(at(pb,zb),yb,zb); path=[]
        for k in range(n+1):
            u=k/n; p=[A[j]+(B[j]-A[j])*u for j in range(3)]; p[1]-=(.8+.03*n)*4*u*(1-u); path.append(tuple(p))
            if 0<k<n:
                c=cols[(k+n)%6]; m.tube(1,[(p[0],p[1],p[2]),(p[0],p[1]-.2,p[2])],[.03,.03],'#2c2050',sides=5); m.ball(2,p[0],p[1]-.45,p[2],.56,.5,.56,c,top='#fff4cc',sides=14,rings=8); m.shine(p[0],p[1]-.45,p[2]-.35,2.2,'#%02x%02x%02x'%tuple(int(int(c[k:k+2],16)*.55) for k in (1,3,5)))
        m.tube(1,path,[.03,.03],'#2c2050',sides=5)
        for P in (A,B): m.tube(1,[(P[0],0,P[2]),(P[0],P[1]+.2,P[2])],[.1,.08],'#4a3570',sides=8)
    m.write()
    rest=''
    rest+='  Particles Fireflies  pos=-4,1.5,6 sprite=effects/glow rate=7 ahead=8 life=5..8 speed=0.1..0.3 spread=180 shape=box extent=30,3,22 diameter=0.07..0.14\n    . colors="0=#ffe9a000 0.2=#ffe9a0ff 0.8=#ffe9a0ff 1=#ffe9a000" values=[_Glow:0.6]\n'
    place('NightMarket','Night Market: lanterns over a square, when the town comes out to eat.','turn=50,40,0 color=#f2eaff shade=#9a86cc haze=#4a429890 hazeReach=12..42',
      '_Low:#8f6ac8 _Half:#4a48a8 _High:#1c2060 _Sun:'+sun(.575,.925,.0165)+' _Shine:#fff3cca0 _Stars:0.7',
      '_Middle:#c2b2e4 _Edge:#8272bd _Joint:#2f2660a0 _Mark:#ffe2a0a0 _Pattern:1,1.25,0.14,0.045 _Reach:17.9,0.7,0.15,0',rest)

def cloud():
    m=Mesh('CloudTerrace','Columns around a terrace above the clouds, islands that float.'); R=random.Random(31)
    m.add(0,'box',at=(0,-.5,18.2),size=(2.75,1.0,.9),color='#c9b0e2',top='#e9dcf6',around=33,arc=253.3)
    m.add(0,'box',at=(0,.12,18.3),size=(2.75,.28,.6),color='#d9c4ee',top='#fff8fd',around=33,arc=253.3)
    for i in (0,1,2,3,4,6,7,8,9,10,11,12):
        a=-90+i*15; x,z=ring(a,18.4)
        broken=False; h=1.9 if broken else 3.0
        m.lathe(1,x,.2,z,[(.62,0),(.62,.25),(.42,.4),(.36,h)],'#f3dcf0',top='#ffffff',sides=14)
        if not broken: m.lathe(1,x,.2+h,z,[(.36,0),(.6,.3),(.6,.5),(0,.52)],'#ffe6a8',top='#fff3cc',sides=14)
    for i in (0,1,2,3,9,10,11):
        a=-90+i*15+7.5; x,z=ring(a,18.24); m.box(1,x,3.7,z,5.0,.42,.9,'#f6e2f4',top='#ffffff',turn=(0,a,0))
    def island(px,py,z,s,temple=False):
        x,y=at(px,z),high(py,px,z)
        m.lathe(1,x,y-2.6*s,z,[(0,0),(.7*s,.9*s),(1.5*s,1.7*s),(2.6*s,2.5*s)],'#b48cc0',top='#dcb4d4',sides=10,smooth='no')
        m.lathe(1,x,y-.12*s,z,[(2.65*s,0),(2.5*s,.25*s),(0,.3*s)],'#8fd6a8',top='#b4ecb8',sides=16)
        [m.ball(1,x+u*s,y+v*s,z+w,d*s,d*.85*s,d*s,'#f08ab8',top='#ffc4da',sides=14,rings=8) for u,v,w,d in ((-1.2,1.15,0,1.3),(-1.75,.8,-.1,.9),(-.65,.8,-.1,.9))]; m.tube(1,[(x-1.2*s,y,z),(x-1.2*s,y+.6*s,z)],[.12*s,.1*s],'#a0708a',sides=6)
        if temple:
            for u in (-.7,-.1,.5,1.1): m.lathe(1,x+u*s+.3*s,y+.15*s,z-.4*s,[(.13*s,0),(.1*s,1.3*s)],'#fff4fb',sides=8)
            m.box(1,x+.5*s,y+1.4*s,z-.2*s,2.4*s,.2*s,1.2*s,'#ffffff'); m.lathe(1,x+.5*s,y+1.6*s,z-.2*s,[(1.5*s,0),(0,.8*s)],'#f7b65a',top='#ffd98a',sides=4,smooth='no')
    island(.43,.80,70,1.9,True); island(.14,.83,60,1.5); island(.87,.79,90,2.3,True); island(.62,.93,110,1.5); island(-.12,.8,60,1.8,True); island(1.15,.82,70,2)
    for i in range(26):
        z=R.uniform(26,130); px=R.uniform(-.3,1.3); s=R.uniform(5,8)*(z/50)**.7
        m.cloud(at(px,z),-1.4-z*.012,z,s,'#f3c8e4',top='#fff9fb',seed=i+1,sides=16,rings=8)
    for px,py,z,s in ((.3,.97,150,15),(.76,.92,150,13),(1.02,.95,150,12)): m.cloud(at(px,z),high(py,px,z),z,s,'#fbd3e4',top='#ffffff')
    m.write()
    rest='  MeshRenderer Mist  mesh=arena/places/Lake material=arena/lake values=[_Near:#f3cfe8 _Far:#ffe9d8 _Glint:#ffffff90 _Streaks:0.05,0.25,0.4,0.4]\n'
    rest+='  Particles Petals  pos=-4,3,6 sprite=arena/paper rate=5 ahead=8 life=6..9 speed=0.3..0.8 spread=180 shape=box extent=30,4,18 diameter=0.05..0.1 spin=-120..120 gravity=0.04\n    . colors="0=#ffb4d000 0.1=#ffb4d0ff 0.9=#ffd0e0ff 1=#ffd0e000"\n'
    place('CloudTerrace','Cloud Terrace: marble above a sea of clouds, at dawn.','turn=44,42,0 color=#fffaf6 shade=#c0a4dc haze=#ffe0eca0 hazeReach=24..150',
      '_Low:#fff0c0 _Half:#a8c4fa _High:#6f86ec _Sun:'+sun(.55,.86,.018)+' _Shine:#fffbe6d0',
      '_Middle:#efe6fb _Edge:#bfb0e6 _Joint:#8f7cc4a0 _Mark:#f0b04ad0 _Pattern:1,2.6,0.06,0.04 _Reach:17.9,1,0.12,0',rest)

def ember():
    m=Mesh('EmberPit','Columns of basalt around a lake of fire, and the mountain it comes from.'); R=random.Random(41)
    a=-126
    while a<126:
        for row in (0,1):
            r=R.uniform(.55,.85); x,z=ring(a+row*1.4,18.5+row*1.25); h=R.uniform(.25,.7)+row*R.uniform(0,.35)+min(2.6,max(0,abs(a+22)-26)*.05)*R.uniform(.5,1.4)
            m.lathe(1,x,-1.2,z,[(r,0),(r,1.2+h),(0,1.22+h)],'#34264a',top='#7c6494',sides=6,smooth='no')
        a+=3.6
    m.lathe(2,0,-.9,0,[(18.2,0),(18,.3)],'#ff7a2a',sides=64)
    def spire(px,z,w,h,slot=1): x=at(px,z); m.lathe(slot,x,-1,z,[(w/2,0),(w*.38,h*.3),(w*.3,h*.34),(w*.16,h*.75),(0,h)],'#34254a',top='#75527c',sides=6,smooth='no',flat=.8)
    for q in ((-.12,27,6,10),(.0,30,6,8.5),(.09,36,5,6.5),(.2,44,6,6),(.97,34,6,9),(1.06,28,6,11),(.88,46,6,6),(1.2,28,7,10),(-.25,27,7,10)): spire(*q)
    # the mountain and its streams
    z=120; x=at(.46,z); m.lathe(0,x,-1,z,[(34,0),(20,3.6),(11,7.6),(5.4,12),(4.4,12.2)],'#43284e',top='#8a4658',sides=14,smooth='no')
    m.ball(2,x,11.3,z-1,9.4,2.0,8,'#ffb43a',top='#fff0a0'); m.shine(x,12.5,z-14,42,'#ff8a3c',.62)
    prof=[(34,-1),(20,2.6),(11,6.6),(5.4,11.0),(4.6,11.3)]
    def slope(y):
        for (r0,y0),(r1,y1) in zip(prof,prof[1:]):
            if y0<=y<=y1: return r0+(r1-r0)*(y-y0)/(y1-y0)
        return 4.6
    for turn,last,wide,wob in ((.3,-.4,.85,.09),(.75,4.4,.55,.07),(-.25,5.6,.55,-.07)):
        pts=[]; y=11.2; k=0
        while y>=last:
            r=slope(y)*1.0+.45; q=turn+wob*math.sin(k*1.3)+.035*k*(1 if turn>.3 else -1 if turn<0 else 0); pts.append((x+r*math.sin(q),y+.05,z-r*math.cos(q))); y-=1.1; k+=1
        m.tube(2,pts,[wide*.8,wide*1.5],'#ff6a24',top='#ffd860',sides=10,flat=1)
    for px,z,w,h in ((.08,100,44,12),(.8,105,50,10),(1.05,100,44,15),(-.2,100,44,15)): m.mountain(at(px,z),z,w,h,'#4a2746','#7a3c4e',sides=8)
    for px,py,z,s in ((.36,.99,150,15),(.53,.97,150,17),(.7,.93,150,14),(.2,.94,150,14),(.95,.94,150,17)): m.cloud(at(px,z),high(py,px,z),z,s,'#d8604a',top='#5a2f58')
    m.write()
    rest='  MeshRenderer Lava  mesh=arena/places/Lake material=arena/lake pos=0,1.15,0 scale=1.16,1,1.16 values=[_Near:#ff8a2c _Far:#ff9a3a _Glint:#fff0a0d0 _Streaks:0.12,0.4,0.35,0.7]\n'
    rest+='  Particles Embers  pos=-5,0,8 sprite=effects/glow rate=26 ahead=6 life=3..6 speed=0.6..1.6 spread=20 shape=box extent=34,0.2,24 diameter=0.07..0.17 drag=0.05\n    . colors="0=#ffd27a00 0.1=#ffd27aff 0.6=#ff8a3cff 1=#ff4a2a00" values=[_Glow:0.8]\n'
    place('EmberPit','Ember Pit: basalt in a lake of fire, below the mountain it comes from.','turn=48,44,0 color=#ffe2d0 shade=#9a5a86 haze=#d8604890 hazeReach=30..170',
      '_Low:#ffb05a _Half:#d8543f _High:#3a1c48 _Sun:-0.45,0.12,1,-1 _Shine:#ffb45a90',
      '_Middle:#8f82a8 _Edge:#574a72 _Joint:#ff8a2af0 _Mark:#ffcf9a90 _Pattern:3,3.0,0.16,0.06 _Reach:17.9,0.05,0.12,0',rest)

def crown():
    m=Mesh('CrownArena','The great stands, the towers behind them and the royal gate.'); R=random.Random(51)
    m.lathe(0,0,0,0,[(235,-.1),(17.8,-.05)],'#5a3f8c',sides=64)
    m.add(1,'box',at=(0,.55,18.3),size=(2.78,1.2,.6),color='#4f3490',top='#7450bc',around=33,arc=253.3)
    m.add(1,'box',at=(0,1.2,18.3),size=(2.85,.18,.8),color='#f2c04a',top='#ffe08a',around=33,arc=253.3)
    for d,h in ((20.2,.8),(21.9,1.35)): m.add(0,'box',at=(0,h/2,d),size=(d*.153,h,1.7),color='#4a3684',top='#5f489c',around=33,arc=253.3)
    m.add(0,'box',at=(0,1.45,23.8),size=(3.85,2.9,.5),color='#54398f',top='#6a4cab',around=31,arc=250)
    m.add(1,'box',at=(0,2.95,23.6),size=(3.95,.2,.9),color='#e8b040',top='#ffe08a',around=31,arc=250)
    def tower(px,z,h,r):
        x=at(px,z); m.lathe(1,x,0,z,[(r,0),(r*.9,h),(r*1.25,h+.2),(r*1.25,h+.6),(r,h+.65)],'#7a58bc',top='#b092e8',sides=14); m.lathe(1,x,h+.6,z,[(r*1.35,0),(r*.7,r*.95),(0,r*2.3)],'#e09a34',top='#ffe08a',sides=14)
        m.box(2,x+.3*r,h-1.1,z-r,.36*r,.75*r,.2,'#ffd98a'); m.add(1,'box',at=(x+.42*r,h+.75+r*2.5,z),size=(.85*r,.4*r,.05),color='#ff6a7a'); m.tube(1,[(x,h+r*2.2,z),(x,h+r*2.8,z)],[.05,.04],'#5a4262',sides=5)
    for q in ((-.14,34,4.2,1.1),(.035,34,3.7,1.0),(.20,40,3.7,1.05),(.31,52,3.5,1.1),(.585,56,3.4,1.1),(.80,46,3.4,1.05),(.93,36,3.5,1.0),(1.1,30,4.2,1.1)): tower(*q)
    # the gate with the crown
    z=50; x=at(.45,z); m.box(1,x,0,z,9,4.7,2,'#6a48ac',top='#9672d6'); m.box(1,x,4.7,z,9.6,.35,2.5,'#f2c04a',top='#ffe08a')
    m.lathe(1,x,5.05,z-.3,[(1.5,0),(1.65,.75),(1.5,.8)],'#f2b83a',top='#ffe48a',sides=18)
    for k in range(5):
        q=math.radians(72*k+54); X,Z=x+1.4*math.cos(q),z-.3+1.4*math.sin(q); m.lathe(1,X,5.7,Z,[(.5,0),(0,1.3)],'#f2b83a',top='#ffe99a',sides=8); m.ball(1,X,7.05,Z,.34,.34,.34,'#ff6a7a',sides=10,rings=6)
    for px,py,zz,s in ((.22,.96,150,15),(.62,.95,150,14),(.8,.97,150,13),(1.05,.95,150,15)): m.cloud(at(px,zz),high(py,px,zz),zz,s,'#f0a0b8',top='#b98ad8')
    m.write()
    rest=crowds(19.9,.82,-70,38,13.6,'#ffffff','#7f66c0',.62,.72)+crowds(21.6,1.36,-76,38,12.6,'#e6dafa','#7058b0',.74,.72,start=20)
    for i,a in enumerate((-66,-54,-42,-30,2,14,26)):
        x,z=ring(a,17.93); rest+='  SpriteRenderer Banner%d  sprite=arena/banner_%s pos=%s,1.16,%s turn=0,%d,0 scale=0.42 material=arena/crowd values=[_Calm:#7f66c040]\n'%(i+1,('red','blue')[i%2],f(x),f(z),a)
    rest+='  Particles Confetti  pos=-4,6,8 sprite=arena/paper rate=9 ahead=8 life=6..8 speed=0.3..0.8 spread=180 shape=box extent=32,2,18 diameter=0.08..0.13 spin=-240..240 gravity=0.25 drag=0.3\n    . colors="0=#ffd96a00 0.1=#ffd96aff 1=#ffd96aff"\n'
    place('CrownArena','Crown Arena: the last and largest, full to the roof, in the evening.','turn=46,42,0 color=#fff4e4 shade=#9a80cc haze=#c890d080 hazeReach=30..100',
      '_Low:#ffd09a _Half:#e08ac0 _High:#4a3aa4 _Sun:'+sun(.6,.8,.001)+' _Shine:#ffe6b0a0 _Stars:0.5',
      '_Middle:#ffe9b0 _Edge:#dfae5e _Joint:#9a5f5aa0 _Mark:#7a46bdd0 _Pattern:1,2.2,0.07,0.035 _Reach:17.9,1,0.12,0',rest)

ALL=('academy','meadow','harbour','quarry','market','cloud','ember','crown')
if __name__=='__main__':
    os.makedirs(ROOT+'arena/places')
    for name in ALL: globals()[name]()
